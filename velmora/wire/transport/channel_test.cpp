#include <gtest/gtest.h>
#include <deque>
#include "velmora/wire/transport/client.h"
#include "velmora/wire/transport/fake_network.h"
#include "velmora/wire/transport/server.h"

namespace Velmora {
namespace {

using Bytes = std::vector<uint8_t>;

constexpr uint16_t Port = 7000;
const Guid User{{1, 2, 3}};
const Bytes Secret(16, 0x5A);

/// A client and a server in frames of 16 ms, without threads.
struct Line {
    FakeNetwork network;
    ErrorLog log;
    FakeNetwork::Host serverHost{network, 1};
    FakeNetwork::Host clientHost{network, 2};
    SkarnNetServer server{network, log, serverHost, [](const Guid& user) { return user == User ? Secret : Bytes(); }, true};
    SkarnNetClient client{network, log, clientHost, true};

    explicit Line(uint32_t seed = 1) : network(seed) {
        server.Start(Port);
        client.Start(0);
    }
    ISkarnNetChannel& Connect(SkarnNetPolicy policy, SkarnSpan secret = Secret) {
        return client.Connect(User, secret, {{10, 0, 0, 1}, Port}, policy);
    }
    void ClientFrame(int64_t ms) {
        network.nowMs += ms;
        client.ExecuteRecv();
        client.ExecuteSend();
    }
    void Frame(int64_t ms = 16) {
        ClientFrame(ms);
        server.ExecuteRecv();
        server.ExecuteSend();
    }
    void Run(int64_t ms) {
        for (const int64_t end = network.nowMs + ms; network.nowMs < end;) Frame();
    }
    std::shared_ptr<ISkarnNetChannel> Accept() {
        for (int i = 0; i < 300; i++, Frame())
            if (auto channel = server.TryAccept()) return channel;
        return nullptr;
    }
};

/// Random messages from one end to the other, checked as they arrive.
class Talk {
public:
    Talk(FakeNetwork& network, ISkarnNetChannel& from, ISkarnNetChannel& to, size_t most)
        : _network(network), _from(from), _to(to), _most(most) {}

    void Say() {
        Bytes message(1 + _network.Random(_network.Random(2) ? 100 : static_cast<uint32_t>(_most)));
        for (uint8_t& byte : message) byte = static_cast<uint8_t>(_network.Random(256));
        if (_from.isStable() && _from.TrySend(message)) _expected.push_back(message);
    }
    void Hear() {
        while (const auto message = _to.TryRecv(_buffer)) {
            ASSERT_FALSE(_expected.empty());
            ASSERT_TRUE(std::ranges::equal(*message, _expected.front()));
            _expected.pop_front();
            heard++;
        }
    }
    bool IsOver() const { return _expected.empty(); }
    int heard = 0;

private:
    FakeNetwork& _network;
    ISkarnNetChannel& _from;
    ISkarnNetChannel& _to;
    size_t _most;
    std::deque<Bytes> _expected;
    Bytes _buffer = Bytes(72576);
};

class Channels : public testing::TestWithParam<SkarnNetPolicy> {};
INSTANTIATE_TEST_SUITE_P(, Channels, testing::Values(SkarnNetPolicy::Udp, SkarnNetPolicy::Tcp),
                         [](const auto& info) { return info.param == SkarnNetPolicy::Udp ? "Udp" : "Tcp"; });

TEST_P(Channels, EveryConnectionCarriesItsMessagesWhateverIsStillUnderWay) {
    Line line;
    line.network.lossPercent = 20;
    line.network.repeatPercent = 20;
    line.network.mostDelayMs = 100;
    for (int connection = 0; connection < 6; connection++) {
        ISkarnNetChannel& mine = line.Connect(GetParam());
        const auto theirs = line.Accept();
        ASSERT_TRUE(theirs);
        EXPECT_EQ(theirs->userId(), User);
        EXPECT_EQ(line.server.TryAccept(), nullptr);

        Talk up(line.network, mine, *theirs, 5000);
        Talk down(line.network, *theirs, mine, 65535);
        for (int frame = 0; frame < 600 && !(frame > 200 && up.IsOver() && down.IsOver()); frame++) {
            if (frame < 200 && frame % 6 == 0) up.Say(), down.Say();
            line.Frame();
            up.Hear();
            down.Hear();
            ASSERT_FALSE(HasFatalFailure());
        }
        EXPECT_TRUE(up.IsOver() && down.IsOver());
        EXPECT_GT(up.heard, 10);
        EXPECT_GT(down.heard, 10);
        up.Say();  // still under way when the next connection begins
    }
}

}  // namespace
}  // namespace Velmora
