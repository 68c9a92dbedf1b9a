#include "zorva_core/core/tick_system.h"

namespace Zorva {

void TickSystem::Execute() {
    if (_space.session.status != SessionStatus::Online) return Stop();
    if (_space.tickTimeMs == 0) Start();

    const int64_t now = _space.realTimeMs;
    int64_t left = _space.tickTimeMs + TickMs - now;  // until the next tick is due
    const auto* channel = _space.session.channel;
    const bool isHeld = channel && channel->holdTs > now;
    if (left <= -DisconnectIntervalMs && !isHeld) {
        SystemExtensions::Disconnect(_space, "too big tick time");
        return Stop();
    }
    if (const int64_t most = -(MostTicks - 1) * TickMs; left < most) {
        left = most;
        _space.tickTimeMs = now - MostTicks * TickMs;  // the time before that is dropped
    }

    ZorvaTime& time = _space.time;
    bool isServerTick = false;
    for (; left <= 0; left += TickMs) {
        _space.tickTimeMs += TickMs;
        time.clientTick = time.clientTick + 1;
        ++_space.delay;
        if (!_space.live.isEmpty()) {
            _server.Execute();
            isServerTick = true;
        }
        _client.Execute();
    }
    if (isServerTick) _space.delay = 0;
    time.clientRestFrac = float(left) / TickMs;
    time.serverRestFrac = time.clientRestFrac - float(_space.delay);
}

void TickSystem::Start() {
    _space.tickTimeMs = _space.realTimeMs;
    _space.time = {.clientTick = _space.session.firstRecvdTick + 1};
    _client.Startup();
    _server.Startup();
    _client.Execute();
}

void TickSystem::Stop() {
    if (_space.tickTimeMs == 0) return;
    _space.tickTimeMs = 0;
    _server.Cleanup();
    _client.Cleanup();
}

}  // namespace Zorva
