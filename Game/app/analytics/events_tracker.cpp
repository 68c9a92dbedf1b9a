#include "Game/app/analytics/events_tracker.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>

#include "Game/app/build_settings.h"
#include "platform/services/prefs.h"
#include "zorva_core/core/core.h"

namespace Game {

using namespace Zorva;

namespace {

constexpr std::string_view funnelStepKey = "funnel_step";

std::string_view NameOfStep(ClientFunnelStep step) {
    switch (step) {
        case ClientFunnelStep::None: break;
        case ClientFunnelStep::AppStarted: return "Client_AppStarted";
        case ClientFunnelStep::PlatformAsked: return "Client_PlatformAsked";
        case ClientFunnelStep::PlatformResolved: return "Client_PlatformResolved";
        case ClientFunnelStep::AppLoaded: return "Client_AppLoaded";
        case ClientFunnelStep::AppPlayed: return "Client_AppPlayed";
        case ClientFunnelStep::UserCreated: return "Client_UserCreated";
    }
    return "Client_None";
}

constexpr int32_t tutorialStart = -1, tutorialFinish = -2, firstTutorialStep = 1, lastTutorialStep = 54;

/// The tutorial as the service numbers it: the steps of the funnel but for its film, then the goals of the first tasks.
std::optional<int32_t> TutorialStepOf(const TrackEvent& evt) {
    if (evt.group == "funnel") {
        const auto step = ValueOf<FunnelStep>(evt.action).value_or(FunnelStep::None);
        if (step == FunnelStep::Connected) return firstTutorialStep;
        if (step >= FunnelStep::Created) return int32_t(step) - 2;
    }
    if (evt.group == "goal" && evt.action == "done" && evt.item && evt.tier) {
        constexpr std::pair<int32_t, int32_t> goals[] = {{2, 1}, {2, 2}, {2, 3}, {2, 4}, {3, 1}, {3, 2}, {3, 3}, {4, 1}, {4, 2},
                                                         {4, 3}, {4, 4}, {4, 5}, {5, 1}, {5, 2}, {5, 3}, {6, 1}, {6, 2}};
        const auto* goal = std::ranges::find(goals, std::pair(*evt.item, *evt.tier));
        if (goal != std::end(goals)) return int32_t(38 + (goal - goals));
    }
    return {};
}

}  // namespace

EventsTracker::EventsTracker(IEventsService& service, const FpsCounter& fpsCounter, Platform::Prefs& prefs)
    : _service(service), _fpsCounter(fpsCounter), _prefs(prefs) {
    _service.Initialize(BuildSettings::eventsKey, BuildSettings::eventsSecret);
    _service.SetActiveLog(false);
}

void EventsTracker::Track(const TrackEvent& evt, const TrackEnv& env) {
    if (evt.action == "levelup") _service.LevelUp(evt.tier.value_or(env.level));

    std::vector<TrackValue> params{{"action", evt.action}};
    const auto add = [&](std::string_view name, auto value) { params.push_back({name, value}); };
    if (evt.label) add("label", *evt.label);
    if (evt.item) add("item", int64_t{*evt.item});
    if (evt.tier) add("tier", int64_t{*evt.tier});
    if (evt.target) add("target", int64_t{*evt.target});
    for (const auto& [name, amount] : {std::pair("coins", evt.coins), {"creds", evt.creds}, {"tokens", evt.tokens}}) {
        if (!amount) continue;
        add(name, int64_t{amount});
        using enum IEventsService::Accrual;
        _service.CurrencyAccrual(std::abs(int64_t{amount}), name, amount > 0 ? Purchased : Earned);
    }
    if (evt.value) add("value", double(*evt.value));
    add("loc", env.loc);
    add("pin", env.pin);
    add("level", int64_t{env.level});
    add("days", double{env.days});
    add("ab", int64_t{env.GetABCode()});
    if (evt.group == "funnel") {
        const FPS fps = _fpsCounter.Export();
        add("min_fps", int64_t(fps.min));
        add("avg_fps", int64_t(fps.avg));
        add("max_fps", int64_t(fps.max));
        if (const float rtt = _core ? _core->roundTripTime() : 0; rtt != 0) add("rtt", double{rtt});
    }
    _service.CustomEvent(evt.group, params);
    TrackTutorial(evt);
}

void EventsTracker::TrackTutorial(const TrackEvent& evt) {
    const auto step = TutorialStepOf(evt);
    if (!step) return;
    _service.Tutorial(*step);
    if (*step == firstTutorialStep) _service.Tutorial(tutorialStart);
    if (*step == lastTutorialStep) _service.Tutorial(tutorialFinish);
}

void EventsTracker::TrackFunnel(ClientFunnelStep step) {
    if (_prefs.GetInt(funnelStepKey) >= int(step)) return;
    const TrackValue values[] = {{"action", NameOfStep(step)}, {"item", int64_t(step)}};
    _service.CustomEvent("funnel", values);
    _prefs.SetInt(funnelStepKey, int(step));
    _prefs.Save();
}

}  // namespace Game
