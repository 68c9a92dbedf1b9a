#include "zorva_core/rules/story/goal.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

/// Goals that do not belong to one task.
namespace Zorva {
namespace {

template <Gang gang>
uint32_t CountKills(Goal& goal) {
    uint32_t count = goal.progress();
    for (const auto& [event, kill] : goal.world.events.With(Event::mobKilled)) {
        const auto* member = goal.world.refs.mobs[kill.mobInfoId].Get(MobInfo::member);
        count += member && member->gang == gang;
    }
    return count;
}

template <uint32_t level>
uint32_t HasLevel(Goal& goal) {
    return goal.world.me()[User::growth].level >= level;
}

/// There is nothing to do.
Routine Skip(Goal&) { co_return; }

}  // namespace

extern const GoalRows generalGoals = {
    {.kind = GoalKind::Kill_Punk, .measure = CountKills<Gang::Punk>},
    {.kind = GoalKind::SkipGoal, .play = Skip},
    {.kind = GoalKind::Task14_Step1, .play = Skip},
    {.kind = GoalKind::Task14_Step2, .measure = HasLevel<16>},
    {.kind = GoalKind::Task20_Step1, .measure = HasLevel<31>},
    {.kind = GoalKind::Task23_Step1, .measure = HasLevel<50>},
};

}  // namespace Zorva
