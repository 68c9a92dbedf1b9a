// What the transport costs beside ENet: the processor time, the bytes sent and how late messages are, for the same messages
// over the same network, which is real sockets with a relay between them that delays, loses and may be narrow. Each end runs in
// frames of 16 ms, half a frame apart, on one simulated clock.
#include <enet/enet.h>
#include <time.h>
#include <algorithm>
#include <cstdio>
#include <deque>
#include <map>
#include <random>
#include "velmora/wire/transport/client.h"
#include "velmora/wire/transport/server.h"

using namespace Velmora;

namespace {

constexpr uint16_t ServerPort = 45601, RelayPort = 45602, FarPort = 45603;
constexpr IpEndPoint Local(uint16_t port) { return {{127, 0, 0, 1}, port}; }

struct Quiet : IQXLogger {
    void Log(std::string_view) override {}
    void LogError(std::string_view) override {}
};

struct Network {
    int roundTripMs;
    uint32_t lossPercent;
    double bytesPerMs = 1e9;  // each way
};

/// Stands between the client and the server and counts what passes, with the 28 bytes that the network adds to a datagram.
class Relay {
public:
    explicit Relay(const Network& network) : _network(network) {}

    /// Whether anything has arrived at an end.
    bool Pump(int64_t nowMs) {
        std::array<uint8_t, 2048> buffer;
        IpEndPoint sender;
        for (const bool isUp : {true, false})
            while (const size_t length = (isUp ? _near : _far)->ReceiveFrom(buffer, sender)) {
                if (isUp) _client = sender;
                bytes += length + 28;
                double& freeMs = _freeMs[isUp];
                freeMs = std::max(freeMs, double(nowMs)) + double(length + 28) / _network.bytesPerMs;
                if (_random() % 100 < _network.lossPercent) continue;
                _underWay.emplace(int64_t(freeMs) + _network.roundTripMs / 2,
                                  std::pair(isUp, std::vector(buffer.begin(), buffer.begin() + length)));
            }
        bool hasArrived = false;
        for (; !_underWay.empty() && _underWay.begin()->first <= nowMs; hasArrived = true) {
            const auto [isUp, datagram] = std::move(_underWay.extract(_underWay.begin()).mapped());
            isUp ? _far->SendTo(datagram, Local(ServerPort)) : _near->SendTo(datagram, _client);
        }
        return hasArrived;
    }
    uint64_t bytes = 0;

private:
    const Network& _network;
    SkarnNetSocketFactory _sockets;
    std::unique_ptr<ISkarnNetSocket> _near = _sockets.Bind(SkarnNetFamily::IPv4, RelayPort);
    std::unique_ptr<ISkarnNetSocket> _far = _sockets.Bind(SkarnNetFamily::IPv4, FarPort);
    IpEndPoint _client;
    double _freeMs[2] = {};  // when all that was sent one way has left
    std::multimap<int64_t, std::pair<bool, std::vector<uint8_t>>> _underWay;
    std::mt19937 _random{1};
};

const std::vector<uint8_t> Payload = [] {
    std::vector<uint8_t> bytes(45000);
    std::mt19937 random(2);
    for (uint8_t& byte : bytes) byte = uint8_t(random());
    return bytes;
}();

/// The two ends of a connection through the relay, which hand their messages over in order.
class Line : protected ITimer {
public:
    virtual ~Line() = default;
    virtual bool IsReady() = 0;
    /// Something has arrived, between frames.
    virtual void Receive() {}
    /// A frame of the client or of the server.
    virtual void Frame(bool isClient) = 0;

    void Say(bool isClient, size_t length) {
        if (Send(isClient, SkarnSpan(Payload).first(length))) _sentMs[isClient].push_back(nowMs);
    }

    int64_t nowMs = 1'600'000'000'000;
    uint64_t delivered = 0;
    std::vector<int64_t> delaysMs;

protected:
    int64_t realtimeMs() const override { return nowMs; }
    virtual bool Send(bool isClient, SkarnSpan message) = 0;
    void Hear(bool isClient, size_t length) {
        delivered += length;
        delaysMs.push_back(nowMs - _sentMs[!isClient].front());
        _sentMs[!isClient].pop_front();
    }

private:
    std::deque<int64_t> _sentMs[2];
};

class OurLine : public Line {
public:
    OurLine() {
        _server.Start(ServerPort);
        _client.Start(0);
        _mine = &_client.Connect({}, std::vector<uint8_t>(16, 7), Local(RelayPort), SkarnNetPolicy::Udp);
    }
    bool IsReady() override { return _theirs && _theirs->isStable(); }
    void Receive() override {  // as the socket threads would
        _client.ExecuteRecv();
        _server.ExecuteRecv();
    }
    void Frame(bool isClient) override {
        isClient ? _client.ExecuteRecv() : _server.ExecuteRecv();
        if (!_theirs) _theirs = _server.TryAccept();
        ISkarnNetChannel* channel = isClient ? _mine : _theirs.get();
        while (channel && channel->IsOnline()) {
            const auto message = channel->TryRecv(_buffer);
            if (!message) break;
            Hear(isClient, message->size());
        }
        isClient ? _client.ExecuteSend() : _server.ExecuteSend();
    }

private:
    bool Send(bool isClient, SkarnSpan message) override { return (isClient ? *_mine : *_theirs).TrySend(message); }

    Quiet _log;
    SkarnNetSocketFactory _sockets;
    SkarnNetServer _server{*this, _log, _sockets, [](const Guid&) { return std::vector<uint8_t>(16, 7); }, true};
    SkarnNetClient _client{*this, _log, _sockets, true};
    ISkarnNetChannel* _mine;
    std::shared_ptr<ISkarnNetChannel> _theirs;
    std::vector<uint8_t> _buffer = std::vector<uint8_t>(131072);
};

class EnetLine : public Line {
public:
    EnetLine() {
        enet_time_set(enet_uint32(nowMs));
        ENetAddress address{ENET_HOST_ANY, ServerPort};
        _server = enet_host_create(&address, 1, 1, 0, 0);
        _client = enet_host_create(nullptr, 1, 1, 0, 0);
        enet_address_set_host(&address, "127.0.0.1");
        address.port = RelayPort;
        _mine = enet_host_connect(_client, &address, 1, 0);
        Persist(_mine);
    }
    ~EnetLine() override {
        enet_host_destroy(_client);
        enet_host_destroy(_server);
    }
    bool IsReady() override { return _theirs && _sent - delivered < 50000; }
    void Frame(bool isClient) override {
        enet_time_set(enet_uint32(nowMs));
        ENetHost* host = isClient ? _client : _server;
        for (ENetEvent event; enet_host_service(host, &event, 0) > 0;) {
            if (event.type == ENET_EVENT_TYPE_CONNECT && !isClient) Persist(_theirs = event.peer);
            if (event.type != ENET_EVENT_TYPE_RECEIVE) continue;
            Hear(isClient, event.packet->dataLength);
            enet_packet_destroy(event.packet);
        }
        enet_host_flush(host);
    }

private:
    /// It would give up a line that loses much.
    static void Persist(ENetPeer* peer) { enet_peer_timeout(peer, 1u << 31, 1u << 30, 1u << 30); }

    bool Send(bool isClient, SkarnSpan message) override {
        _sent += message.size();
        return enet_peer_send(isClient ? _mine : _theirs, 0,
                              enet_packet_create(message.data(), message.size(), ENET_PACKET_FLAG_RELIABLE)) == 0;
    }

    ENetHost *_server, *_client;
    ENetPeer *_mine, *_theirs = nullptr;
    uint64_t _sent = 0;
};

double CpuMs() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

struct Talk {
    const char* name;
    size_t fromClient, fromServer;  // bytes in each message
    int64_t intervalMs;             // 1: whenever the line takes one
    size_t count;                   // of messages that arrive, all in all
    size_t snapshot = 0;            // bytes that the server sends first
};

struct Cost {
    double cpuMs, sentPerByte;
    long late95Ms, late99Ms;
};

template <class L>
Cost Run(const Network& network, const Talk& talk) {
    Relay relay(network);
    L line;
    double cpuMs = 0;
    int64_t nextMs[2] = {};
    for (; line.delaysMs.size() < talk.count; ++line.nowMs) {
        const bool hasArrived = relay.Pump(line.nowMs), isFrame = line.nowMs % 8 == 0, isClient = line.nowMs % 16 == 0;
        if (!hasArrived && !isFrame) continue;
        const double start = CpuMs();
        if (hasArrived) line.Receive();
        if (isFrame) {
            const bool isFirst = nextMs[isClient] == 0;
            const size_t length = isClient ? talk.fromClient : isFirst && talk.snapshot ? talk.snapshot : talk.fromServer;
            if (length > 0 && line.nowMs >= nextMs[isClient] && line.IsReady()) {
                line.Say(isClient, length);
                nextMs[isClient] = line.nowMs - line.nowMs % talk.intervalMs + talk.intervalMs;
            }
            line.Frame(isClient);
        }
        cpuMs += CpuMs() - start;
    }
    std::ranges::sort(line.delaysMs);
    const auto late = [&](size_t percent) { return long(line.delaysMs[(line.delaysMs.size() - 1) * percent / 100]); };
    return {cpuMs, double(relay.bytes) / double(line.delivered), late(95), late(99)};
}

void Compare(const Network& network, const Talk& talk) {
    const Cost ours = Run<OurLine>(network, talk), theirs = Run<EnetLine>(network, talk);
    std::printf("%3d ms, %2u %%   %-44s x%-6.2f x%-6.2f %4.2f %5.2f %8ld %6ld %8ld %6ld\n", network.roundTripMs, network.lossPercent,
                talk.name, ours.cpuMs / theirs.cpuMs, ours.sentPerByte / theirs.sentPerByte, ours.sentPerByte, theirs.sentPerByte,
                ours.late95Ms, theirs.late95Ms, ours.late99Ms, theirs.late99Ms);
}

}  // namespace

int main() {
    enet_initialize();
    std::printf("%-59s beside ENet    sent per byte  95 %% arrive in  99 %% arrive in\n", "there and");
    std::printf("%-59s %-7s %-7s ours  ENet's  ours  ENet's ms  ours  ENet's ms\n", "back, lost", "time", "sent");
    for (const int roundTripMs : {20, 100, 200})
        for (const uint32_t lossPercent : {0u, 3u, 10u, 20u, 30u})
            Compare({roundTripMs, lossPercent}, {"100 bytes each way, ten times a second", 100, 100, 100, 4000});
    Compare({20, 0, 8}, {"the same over 64 kbit/s", 100, 100, 100, 4000});
    Compare({20, 0, 8}, {"the same after a snapshot of 45 KB", 100, 100, 100, 4000, 45000});
    Compare({20, 0, 16}, {"300 bytes over 128 kbit/s", 300, 300, 100, 4000});
    Compare({100, 0}, {"a snapshot of 45 KB", 0, 45000, 1, 1});
    for (const uint32_t lossPercent : {0u, 3u}) Compare({100, lossPercent}, {"8 KB as often as the line takes it", 0, 8000, 1, 600});
}
