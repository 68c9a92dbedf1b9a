// What the transport costs beside ENet: processor time and bytes sent for the same messages over the same network, which is
// real sockets with a relay between them that delays and loses. Both run in frames of 16 ms on one simulated clock.
#include <enet/enet.h>
#include <time.h>
#include <cstdio>
#include <map>
#include <random>
#include "velmora/wire/transport/client.h"
#include "velmora/wire/transport/server.h"

using namespace Velmora;

namespace {

constexpr uint16_t ServerPort = 45601, RelayPort = 45602, FarPort = 45603;
constexpr IpEndPoint Local(uint16_t port) { return {{127, 0, 0, 1}, port}; }

struct Clock : ITimer {
    int64_t nowMs = 1'600'000'000'000;
    int64_t realtimeMs() const override { return nowMs; }
};

struct Quiet : IQXLogger {
    void Log(std::string_view) override {}
    void LogError(std::string_view) override {}
};

struct Network {
    const char* name;
    int delayMs;
    uint32_t lossPercent;
};

/// Stands between the client and the server and counts what passes, with the 28 bytes that the network adds to a datagram.
class Relay {
public:
    explicit Relay(const Network& network) : _network(network) {}

    void Pump(int64_t nowMs) {
        std::array<uint8_t, 2048> buffer;
        IpEndPoint sender;
        for (const bool isUp : {true, false})
            while (const size_t length = (isUp ? _near : _far)->ReceiveFrom(buffer, sender)) {
                if (isUp) _client = sender;
                bytes += length + 28;
                if (_random() % 100 < _network.lossPercent) continue;
                _underWay.emplace(nowMs + _network.delayMs, std::pair(isUp, std::vector(buffer.begin(), buffer.begin() + length)));
            }
        while (!_underWay.empty() && _underWay.begin()->first <= nowMs) {
            const auto [isUp, datagram] = std::move(_underWay.extract(_underWay.begin()).mapped());
            isUp ? _far->SendTo(datagram, Local(ServerPort)) : _near->SendTo(datagram, _client);
        }
    }
    uint64_t bytes = 0;

private:
    const Network& _network;
    SkarnNetSocketFactory _sockets;
    std::unique_ptr<ISkarnNetSocket> _near = _sockets.Bind(SkarnNetFamily::IPv4, RelayPort);
    std::unique_ptr<ISkarnNetSocket> _far = _sockets.Bind(SkarnNetFamily::IPv4, FarPort);
    IpEndPoint _client;
    std::multimap<int64_t, std::pair<bool, std::vector<uint8_t>>> _underWay;
    std::mt19937 _random{1};
};

const std::vector<uint8_t> Payload = [] {
    std::vector<uint8_t> bytes(45000);
    std::mt19937 random(2);
    for (uint8_t& byte : bytes) byte = uint8_t(random());
    return bytes;
}();

/// The two ends of a connection through the relay.
struct Line {
    virtual ~Line() = default;
    virtual bool IsReady() = 0;
    virtual void Send(bool isUp, size_t length) = 0;
    virtual void Frame(int64_t nowMs) = 0;
    uint64_t delivered = 0;
};

struct OurLine : Line {
    Clock clock;
    Quiet log;
    SkarnNetSocketFactory sockets;
    SkarnNetServer server{clock, log, sockets, [](const Guid&) { return std::vector<uint8_t>(16, 7); }, true};
    SkarnNetClient client{clock, log, sockets, true};
    ISkarnNetChannel* mine;
    std::shared_ptr<ISkarnNetChannel> theirs;
    std::vector<uint8_t> buffer = std::vector<uint8_t>(131072);

    OurLine() {
        server.Start(ServerPort);
        client.Start(0);
        mine = &client.Connect({}, std::vector<uint8_t>(16, 7), Local(RelayPort), SkarnNetPolicy::Udp);
    }
    bool IsReady() override { return theirs && theirs->isStable(); }
    void Send(bool isUp, size_t length) override { (isUp ? *mine : *theirs).TrySend(SkarnSpan(Payload).first(length)); }
    void Frame(int64_t nowMs) override {
        clock.nowMs = nowMs;
        client.ExecuteRecv();
        server.ExecuteRecv();
        if (!theirs) theirs = server.TryAccept();
        for (ISkarnNetChannel* channel : {mine, theirs.get()})
            while (channel && channel->IsOnline()) {
                const auto message = channel->TryRecv(buffer);
                if (!message) break;
                delivered += message->size();
            }
        client.ExecuteSend();
        server.ExecuteSend();
    }
};

struct EnetLine : Line {
    ENetHost *server, *client;
    ENetPeer *mine, *theirs = nullptr;
    uint64_t sent = 0;

    EnetLine() {
        ENetAddress address{ENET_HOST_ANY, ServerPort};
        server = enet_host_create(&address, 1, 1, 0, 0);
        client = enet_host_create(nullptr, 1, 1, 0, 0);
        enet_address_set_host(&address, "127.0.0.1");
        address.port = RelayPort;
        mine = enet_host_connect(client, &address, 1, 0);
    }
    ~EnetLine() override {
        enet_host_destroy(client);
        enet_host_destroy(server);
    }
    bool IsReady() override { return theirs && sent - delivered < 50000; }
    void Send(bool isUp, size_t length) override {
        enet_peer_send(isUp ? mine : theirs, 0, enet_packet_create(Payload.data(), length, ENET_PACKET_FLAG_RELIABLE));
        sent += length;
    }
    void Frame(int64_t nowMs) override {
        enet_time_set(enet_uint32(nowMs));
        for (ENetHost* host : {client, server}) {
            for (ENetEvent event; enet_host_service(host, &event, 0) > 0;) {
                if (event.type == ENET_EVENT_TYPE_CONNECT && host == server) theirs = event.peer;
                if (event.type != ENET_EVENT_TYPE_RECEIVE) continue;
                delivered += event.packet->dataLength;
                enet_packet_destroy(event.packet);
            }
            enet_host_flush(host);
        }
    }
};

struct Cost {
    double cpuMs, bytes;  // for each megabyte delivered
};

double CpuMs() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

template <class L>
Cost Run(const Network& network, bool isSession) {
    Relay relay(network);
    L line;
    double cpuMs = 0;
    int64_t nowMs = 1'600'000'000'000;
    for (int frame = 0, talk = 0; line.delivered < 5'000'000 && frame < 100'000; ++frame, nowMs += 16) {
        relay.Pump(nowMs);
        const double start = CpuMs();
        if (line.IsReady()) {
            if (talk == 0) line.Send(false, 45000);
            if (isSession && talk % 6 == 5) line.Send(false, 600), line.Send(true, 120);
            if (!isSession && talk > 0) line.Send(false, 8000);
            ++talk;
        }
        line.Frame(nowMs);
        cpuMs += CpuMs() - start;
    }
    const double megabytes = double(line.delivered) / 1e6;
    return {cpuMs / megabytes, double(relay.bytes) / megabytes};
}

}  // namespace

int main() {
    enet_initialize();
    const Network networks[] = {{"20 ms there and back", 10, 0}, {"100 ms there and back, 3 % lost", 50, 3}};
    std::printf("%-64s %s\n", "", "processor time, ENet = 1   bytes sent per byte, ENet's");
    for (const Network& network : networks)
        for (const bool isSession : {true, false}) {
            const Cost ours = Run<OurLine>(network, isSession), theirs = Run<EnetLine>(network, isSession);
            std::printf("%-32s %-31s x%-25.2f x%.2f, x%.2f\n", network.name, isSession ? "ten messages a second" : "as much as it takes",
                        ours.cpuMs / theirs.cpuMs, ours.bytes / 1e6, theirs.bytes / 1e6);
        }
}
