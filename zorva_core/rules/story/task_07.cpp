#include "zorva_core/rules/economy/inbox_rules.h"
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/rules/story/bench_goals.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/perk.h"
#include "zorva_core/world/refs_world.h"

/// The capsule at home, in which the player gets his first implant.
namespace Zorva {
namespace {

const Entity<ItemInfo>& GiftOf(const Goal& goal) {
    const auto& implant = goal.world.refs.items.FindByName("max_health_1");
    if (!implant) throw StoryError("Perk item for max_health_1 not found");
    return implant;
}

Routine GetImplantFromKay(Goal& goal) {
    co_await goal.Arrival(home);
    const auto& implant = GiftOf(goal);
    if (!goal.Passed(2)) {
        const Thing kay = goal.Bring("kay", "kay");
        goal.Pass(1);
        co_await goal.Talk(kay, "task7.2");
        kay->Destroy();
        InboxExtensions::Add(goal.world.inbox, {.itemId = int16_t(implant.Id()), .count = 1});
        goal.Pass(2);
    }
}

Routine ImplantIt(Goal& goal) {
    co_await goal.Arrival(home);
    const Thing capsule = goal.Find("biocapsule");
    capsule.Mark();
    const auto& chip = GiftOf(goal);
    const uint32_t chipId = chip.Id(), gift = chip[ItemInfo::perk].perk;
    const auto hasImplanted = [&] {
        for ([[maybe_unused]] const auto& each : goal.world.events.With(Event::perkImplanted)) return true;
        return PerkExtensions::HasPerk(goal.world, gift);  // the game may have ended within that tick
    };
    co_await Until([&] {
        if (hasImplanted()) return true;
        const bool isThere = uint32_t((*capsule)[Field::equipment][0].itemId) == chipId || goal.world.perks[gift][Perk::level].val > 0;
        if (!isThere) GiveAgain(goal, chipId);
        return false;
    });
    capsule.Mark(false);
    co_await NextTick();
}

}  // namespace

extern const GoalRows task07 = {
    {.kind = GoalKind::Task7_Step1, .play = [](Goal& goal) { return CompleteBench(goal, "home_capsule_1", true); }},
    {.kind = GoalKind::Task7_Step2, .play = GetImplantFromKay},
    {.kind = GoalKind::Task7_Step3, .play = ImplantIt},
};

}  // namespace Zorva
