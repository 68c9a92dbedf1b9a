#pragma once
#include <unistd.h>
#include <optional>
#include <vector>
#include "zorva_core/core/core_test.h"
#include "zorva_core/scripts/game_nodes.h"
#include "zorva_core/session/test_server.h"

namespace Zorva {

/// Starts a server of this machine at a port that is free, and tells where that is.
inline IpEndPoint StartAnywhere(TestServer& server, TestLog& log) {
    uint16_t port = 0;
    for (int tries = 0; tries < 20; ++tries) {
        port = uint16_t(20000 + (getpid() * 31 + tries * 997) % 12000);
        log.errors.clear();
        try {
            server.transport.Start(port);
            if (log.errors.empty()) break;
        } catch (const SocketError&) {
            continue;
        }
        server.transport.Stop();
    }
    return {.address = {127, 0, 0, 1}, .port = port};
}

/// The shipped world, played with a server over this machine's own sockets.
struct OnlineCoreTest : CoreTest {
    const std::vector<uint8_t> secret = std::vector<uint8_t>(16, 0x5A);
    ZorvaRefsWorld refs{log};
    std::optional<TestServer> server;
    ZorvaCore core;

    explicit OnlineCoreTest(ZorvaEnviroment enviroment = ZorvaEnviroment::Production)
        : core(clock, log, net, storage, tracker, enviroment) {}
    void SetUp() override {
        LocalCoreTest::LoadRefs(core, Story::Untold);
        AddGameNodes(refs);
        refs.LoadFrom(DATA_FOLDER);
        server.emplace(clock, log, sockets, refs, secret);
        const auto endPoint = StartAnywhere(*server, log);
        net.Start(0);
        core.Run({.auth = secret, .endPoint = endPoint}, true);
    }
    void Frame(int64_t ms = 20) {
        core.Update();
        if (isServerThere) server->Frame();
        clock.ms += ms;
    }
    void Play(int64_t ms) {
        for (; ms > 0; ms -= 20) Frame();
    }
    bool AwaitOnline() {
        for (int frame = 0; frame < 500; ++frame, Frame())
            if (core.sessionStatus() == SessionStatus::Online) return true;
        return false;
    }
    bool isServerThere = true;
};

}  // namespace Zorva
