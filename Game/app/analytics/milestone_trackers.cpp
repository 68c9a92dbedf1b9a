#include "Game/app/analytics/milestone_trackers.h"

namespace Game {

using namespace Zorva;

void AttributionTracker::Track(const TrackEvent& evt, const TrackEnv& env) {
    struct Milestone {
        std::string_view group, action;
        std::optional<int32_t> item, tier;
        std::string_view event;
    };
    static constexpr Milestone milestones[] = {{"funnel", "Task1_Stage3_Door_Opened", {}, {}, "af_tutorial_start"},
                                               {"goal", "done", 3, 3, "af_tutorial_complete"},
                                               {"task", "start", 10, {}, "achievement_unlock"}};
    if (evt.group == "user" && evt.action == "levelup") {
        const std::string level = std::to_string(env.level);
        const TrackValue values[] = {{"value", std::string_view(level)}};
        return _service.Send("level_up", values);
    }
    for (const auto& [group, action, item, tier, event] : milestones)
        if (evt.group == group && evt.action == action && (!item || evt.item == item) && (!tier || evt.tier == tier))
            _service.Send(event, {});
}

void LevelUpTracker::Track(const TrackEvent& evt, const TrackEnv& env) {
    if (evt.action != "levelup") return;
    const TrackValue values[] = {{"level", int64_t{evt.tier.value_or(env.level)}}};
    _service.Send("level_up", values);
}

}  // namespace Game
