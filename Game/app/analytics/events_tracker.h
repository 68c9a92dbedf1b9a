#pragma once
#include "Game/app/analytics/events_service.h"
#include "Game/app/analytics/tracker.h"
#include "Game/app/fps_counter.h"

namespace Platform {
class Prefs;
}
namespace Zorva {
class ZorvaCore;
}

namespace Game {

/// Passes on everything: what happens in the game, what screens tell, how far a start and the tutorial have come.
class EventsTracker : public ITrackerClient {
public:
    EventsTracker(IEventsService& service, const FpsCounter& fpsCounter, Platform::Prefs& prefs);
    /// Since then it tells how long messages take.
    void SetCore(const Zorva::ZorvaCore& core) { _core = &core; }

    void Init(const std::string& userId, const std::string& appVer) override { _service.SetUser(userId, appVer); }
    void Track(const Zorva::TrackEvent& evt, const Zorva::TrackEnv& env) override;
    void TrackFunnel(ClientFunnelStep step) override;
    void TrackSpecial(std::string_view event, std::span<const TrackValue> values) override { _service.CustomEvent(event, values); }

private:
    void TrackTutorial(const Zorva::TrackEvent& evt);

    IEventsService& _service;
    const FpsCounter& _fpsCounter;
    Platform::Prefs& _prefs;
    const Zorva::ZorvaCore* _core = nullptr;
};

}  // namespace Game
