#pragma once
#include "velmora/ecs/system.h"
#include "zorva_core/session/system_space.h"

namespace Zorva {

/// Turns real time into ticks while the session is online: as many as are due, and after a long frame at most ten, so that one
/// slow frame does not make the next ones slower still.
class TickSystem {
public:
    static constexpr int64_t TickMs = 100;
    static constexpr int64_t MostTicks = 10;
    static constexpr int64_t DisconnectIntervalMs = 30'000;  // a stall this long ends the session

    /// `client` runs in every tick; before it `server`, in a tick for which a message about other players waits.
    TickSystem(SystemSpace& space, ISystem& client, ISystem& server) : _space(space), _client(client), _server(server) {}

    /// Once a frame.
    void Execute();
    /// Cleans up, if the ticks were running.
    void Stop();

private:
    void Start();

    SystemSpace& _space;
    ISystem& _client;
    ISystem& _server;
};

}  // namespace Zorva
