#pragma once
#include <memory>
#include <mutex>
#include "velmora/time/timer.h"
#include "velmora/wire/transport/channel.h"
#include "velmora/wire/transport/hello.h"
#include "velmora/wire/transport/protocol.h"
#include "velmora/wire/transport/udp.h"

namespace Velmora {

/// What both ends of a UDP channel share: once they know each other, messages travel by the reliable-datagram protocol, in
/// parcels that name the channel and end with a checksum keyed with the user's secret. The main thread and the socket
/// threads meet here, so all that is protected is used under the mutex only.
class SkarnUdpChannel : public SkarnNetChannel, private SkarnProtocol::ISender {
public:
    enum DgramKind : uint8_t { ConnectDgram = 1, ParcelDgram = 2 };

    SkarnUdpChannel(SkarnNetUdp& net, const ITimer& timer, IQXLogger& logger) : _net(net), _timer(timer), _logger(logger) {}

    Guid userId() const override;
    SkarnNetChannelStatus status() const override;
    bool isStable() const override;
    float roundTripTimeMs() const override;
    int64_t lastRecvMs() const override;
    bool TrySend(SkarnSpan message) override;
    std::optional<SkarnSpan> TryRecv(std::span<uint8_t> buffer) override;

protected:
    /// What a parcel of this channel carries; nothing when the datagram is none.
    std::optional<SkarnSpan> OpenParcel(SkarnSpan datagram) const;
    /// Sends what waits, or a heartbeat when nothing was sent for a while.
    void WriteParcels(int64_t nowMs);

    SkarnNetUdp& _net;
    const ITimer& _timer;
    IQXLogger& _logger;

    mutable std::mutex _mutex;
    SkarnNetChannelStatus _status = SkarnNetChannelStatus::Closed;
    SkarnHello _hello;
    uint32_t _id = 0;  // given by the server
    IpEndPoint _peer;
    std::unique_ptr<SkarnProtocol> _protocol;  // made when the channel comes online
    int64_t _lastRecvMs = 0;
    int64_t _lastSendMs = 0;

private:
    void OpenDgram(SkarnWriteStream& datagram) override;
    void SendDgram(SkarnWriteStream& datagram) override;
};

}  // namespace Velmora
