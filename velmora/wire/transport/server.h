#pragma once
#include <deque>
#include <map>
#include <unordered_map>
#include "velmora/time/timer.h"
#include "velmora/wire/transport/tcp_channel.h"
#include "velmora/wire/transport/udp_channel.h"

namespace Velmora {

/// The other side of the line: listens on one port for UDP and TCP and hands its host a channel for each client that knows its
/// user's secret. Of several channels of one user the newest wins. Only the UDP channels are known to the socket threads.
class SkarnNetServer {
public:
    /// The timer and `makeAuth` are used on the socket threads too. When blocking there are no such threads, and `ExecuteRecv`
    /// receives.
    SkarnNetServer(const ITimer& timer, IQXLogger& logger, ISkarnNetSocketFactory& sockets, SkarnHello::MakeAuth makeAuth,
                   bool isBlocking = false);

    /// The port is one number for three sockets, so it cannot be left to the system. One that is taken raises SocketError.
    void Start(uint16_t port);
    void Stop();

    /// The next client that has come online, or null.
    std::shared_ptr<ISkarnNetChannel> TryAccept();
    /// First in every frame of the host, and last.
    void ExecuteRecv();
    void ExecuteSend();

    size_t channelCount() const { return Channels().size(); }

private:
    class UdpChannel final : public SkarnUdpChannel {
    public:
        UdpChannel(SkarnNetServer& server, SkarnHello hello, uint32_t id, const IpEndPoint& peer);
        void Receive(SkarnSpan datagram, const IpEndPoint& sender);
        void Close() override;
        void ExecuteSend(int64_t nowMs) override;

    private:
        int _replies = 0;
    };

    class TcpChannel final : public SkarnTcpChannel {
    public:
        TcpChannel(const SkarnHello::MakeAuth& makeAuth, std::unique_ptr<ISkarnNetStream> stream, int64_t nowMs);
        void ExecuteRecv(int64_t nowMs) override;

    private:
        bool ReadHello();

        const SkarnHello::MakeAuth& _makeAuth;
    };

    using ChannelPtr = std::shared_ptr<SkarnNetChannel>;

    void Receive(SkarnSpan datagram, const IpEndPoint& sender);
    void AddUdpChannel(SkarnHello hello, const IpEndPoint& peer);
    std::shared_ptr<UdpChannel> FindUdpChannel(uint32_t id) const;
    bool ClaimConnecting();
    void Welcome(const ChannelPtr& channel);
    void RemoveClosed();
    std::vector<ChannelPtr> Channels() const;

    const ITimer& _timer;
    IQXLogger& _logger;
    ISkarnNetSocketFactory& _sockets;
    const SkarnHello::MakeAuth _makeAuth;

    std::unique_ptr<ISkarnNetListener> _listener;
    std::vector<std::shared_ptr<TcpChannel>> _tcpChannels;
    std::unordered_map<Guid, ChannelPtr> _users;  // the newest online channel of each
    std::deque<ChannelPtr> _newChannels;          // online, and not accepted yet

    mutable std::mutex _mutex;  // guards what follows; a channel's own mutex may be taken under it
    std::map<uint32_t, std::shared_ptr<UdpChannel>> _udpChannels;
    uint32_t _lastChannelId = 0;
    size_t _connecting = 0;

    SkarnNetUdp _net;  // goes first, and its threads with it
};

}  // namespace Velmora
