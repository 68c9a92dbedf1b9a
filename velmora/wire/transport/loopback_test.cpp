#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>
#include <chrono>
#include <thread>
#include "velmora/time/utc_timer.h"
#include "velmora/wire/transport/client.h"
#include "velmora/wire/transport/server.h"

namespace Velmora {
namespace {

using Bytes = std::vector<uint8_t>;

/// Safe on all threads, as any logger is.
struct QuietLog : IQXLogger {
    std::atomic<int> errors = 0;
    void Log(std::string_view) override {}
    void LogError(std::string_view) override { ++errors; }
};

const Bytes Secret(16, 0x5A);
constexpr std::array<uint8_t, 16> Local4{127, 0, 0, 1};
constexpr std::array<uint8_t, 16> Local6{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1};

/// The real client and server with their threads, on this machine's own addresses.
class Loopback : public testing::Test {
protected:
    void SetUp() override {
        for (int tries = 0; tries < 20; ++tries) {
            port = uint16_t(20000 + (getpid() * 31 + tries * 997) % 12000);  // below those that the system gives away
            log.errors = 0;
            try {
                server.Start(port);
            } catch (const SocketError&) {
                continue;
            }
            if (log.errors == 0) break;
            server.Stop();
        }
        client.Start(0);
    }

    void Frame() {
        client.ExecuteRecv();
        client.ExecuteSend();
        server.ExecuteRecv();
        server.ExecuteSend();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    template <class Condition>
    bool Await(Condition isMet) {
        for (int frame = 0; frame < 2000; ++frame, Frame())
            if (isMet()) return true;
        return false;
    }

    QXUtcTimer clock;
    QuietLog log;
    SkarnNetSocketFactory sockets;
    uint16_t port = 0;
    SkarnNetServer server{clock, log, sockets, [](const Guid&) { return Secret; }};
    SkarnNetClient client{clock, log, sockets};
};

TEST_F(Loopback, ConnectsAgainAndAgainAndCarriesEveryMessage) {
    const struct {
        SkarnNetPolicy policy;
        IpEndPoint server;
    } cases[] = {{SkarnNetPolicy::Udp, {Local4, port}},
                 {SkarnNetPolicy::Tcp, {Local4, port}},
                 {SkarnNetPolicy::Udp, {Local6, port, true}},
                 {SkarnNetPolicy::Tcp, {Local6, port, true}}};
    Bytes buffer(72576);
    for (int connection = 0; connection < 12; ++connection) {
        const auto& [policy, endPoint] = cases[connection % 4];
        ISkarnNetChannel& mine = client.Connect({{uint8_t(connection % 3)}}, Secret, endPoint, policy);
        std::shared_ptr<ISkarnNetChannel> theirs;
        ASSERT_TRUE(Await([&] { return (theirs = server.TryAccept()) != nullptr; })) << endPoint.ToString();

        for (int i = 0; i < 20; ++i) {
            const Bytes question(size_t(1 + i * 100), uint8_t(i)), answer(size_t(1 + i * 3000), uint8_t(~i));
            ASSERT_TRUE(mine.TrySend(question));
            const auto isSame = [&](std::optional<SkarnSpan> got, const Bytes& sent) { return got && std::ranges::equal(*got, sent); };
            ASSERT_TRUE(Await([&] { return isSame(theirs->TryRecv(buffer), question); }));
            ASSERT_TRUE(Await([&] { return theirs->TrySend(answer); }));
            ASSERT_TRUE(Await([&] { return isSame(mine.TryRecv(buffer), answer); }));
        }
        theirs->TrySend(Bytes(10000));  // still under way when the next connection begins
        server.ExecuteSend();
    }
}

TEST(SocketThreads, WaitOutALastingError) {
    static std::atomic<int> calls;
    calls = 0;
    struct Broken : ISkarnNetSocket {
        void Wait() override {}
        void SendTo(SkarnSpan, const IpEndPoint&) override {}
        size_t ReceiveFrom(std::span<uint8_t>, IpEndPoint&) override {
            ++calls;
            throw SocketError("No network");
        }
    };
    struct Sockets : ISkarnNetSocketFactory {
        std::unique_ptr<ISkarnNetSocket> Bind(SkarnNetFamily, uint16_t) override { return std::make_unique<Broken>(); }
        std::unique_ptr<ISkarnNetStream> Connect(const IpEndPoint&) override { return nullptr; }
        std::unique_ptr<ISkarnNetListener> Listen(uint16_t) override { return nullptr; }
    } sockets;
    QuietLog log;
    SkarnNetUdp net(sockets, log, false, [](SkarnSpan, const IpEndPoint&) {});
    net.Start(0);
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    net.Stop();
    EXPECT_GE(calls, 2);  // one of each family
    EXPECT_LE(calls, 100);
}

}  // namespace
}  // namespace Velmora
