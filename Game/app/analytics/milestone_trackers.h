#pragma once
#include "Game/app/analytics/tracker.h"

/// Services that hear only of milestones.
namespace Game {

/// Knows which advertisement brought the player, and how far he came.
class AttributionTracker : public ITrackerClient {
public:
    explicit AttributionTracker(Platform::IAnalytics& service) : _service(service) {}
    void Track(const Zorva::TrackEvent& evt, const Zorva::TrackEnv& env) override;

private:
    Platform::IAnalytics& _service;
};

class LevelUpTracker : public ITrackerClient {
public:
    explicit LevelUpTracker(Platform::IAnalytics& service) : _service(service) {}
    void Track(const Zorva::TrackEvent& evt, const Zorva::TrackEnv& env) override;

private:
    Platform::IAnalytics& _service;
};

}  // namespace Game
