#pragma once
#include "velmora/ecs/system.h"
#include "velmora/error_guard.h"
#include "zorva_core/world/tracker.h"
#include "zorva_core/world/world.h"

namespace Zorva {

/// Hands the tick's records of analytics to the tracker and drops them.
class TrackSystem : public ISystem {
public:
    TrackSystem(ZorvaWorld& world, IZorvaTracker& tracker, IQXLogger& logger) : _world(world), _tracker(tracker), _guard(logger) {}

    void Startup() override { Execute(); }
    void Execute() override;

private:
    TrackEnv GetEnv() const;

    ZorvaWorld& _world;
    IZorvaTracker& _tracker;
    ErrorGuard _guard;
};

}  // namespace Zorva
