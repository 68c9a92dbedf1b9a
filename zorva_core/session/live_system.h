#pragma once
#include "velmora/ecs/system.h"
#include "zorva_core/session/live_world.h"
#include "zorva_core/session/system_space.h"

namespace Zorva {

/// Applies one message about other players in a tick, then runs what shows them. A message that begins with a clear tells all
/// anew, and so those systems start anew too.
class LiveSystem : public ISystem {
public:
    LiveSystem(SystemSpace& space, LiveWorld& world, ISystem& systems) : _space(space), _world(world), _systems(systems) {}

    void Execute() override;
    void Cleanup() override;

private:
    void Apply(SkarnSpan message);

    SystemSpace& _space;
    LiveWorld& _world;
    ISystem& _systems;
    bool _isRunning = false;
};

}  // namespace Zorva
