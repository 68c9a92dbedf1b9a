#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/aware_rules.h"
#include "zorva_core/rules/map/ride_rules.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/user.h"

/// Tess wants a car that belongs to somebody else.
namespace Zorva {
namespace {

Routine StealCar(Goal& goal) {
    constexpr uint8_t DialogCompleted = 10, FightCompleted = 20, CarUnlockCompleted = 30;
    const Place place = goal.Reveal("task17");
    co_await goal.Arrival(place);
    const Thing car = goal.Find("car");
    const Thing fighters[] = {goal.Find("boss"), goal.Find("boss_minion_1"), goal.Find("boss_minion_2"), goal.Find("boss_minion_3")};
    if (!goal.Passed(DialogCompleted)) {
        car.Lock(0).Deny(DenyReason::Task17_Car);
        for (const Thing& fighter : fighters) FieldExtensions::TurnToFriend(fighter);
        co_await goal.Reached(FieldAreaLayer::Area1);
        co_await goal.Hear("task17.3", fighters[0]);
        goal.Pass(DialogCompleted);
    }
    if (!goal.Passed(FightCompleted)) {
        for (const Thing& fighter : fighters)
            if (!fighter->Has(Field::corpse)) goal.Provoke(fighter);
        for (const Thing& fighter : fighters) co_await goal.Dead(fighter);
        goal.Pass(FightCompleted);
    }
    if (!goal.Passed(CarUnlockCompleted)) {
        const Place tess = goal.FindPlace("tess");
        car.Allow().Mark();
        co_await goal.Unlocked(car);
        goal.world.me().Set(User::carInfo, {2});
        goal.Pass(CarUnlockCompleted);
        goal.Unbind();
        MapExtensions::UncheckedRideTo(goal.world, tess.pin);
    }
    goal.Close(place);
}

/// He is at his destination at once, as far as the rules go; the stolen car is his until he has driven it there.
Routine BringCar(Goal& goal) {
    const Place tessPlace = goal.FindPlace("tess");
    co_await Until([&] { return ZorvaWorldExtensions::IsPlayerAtPin(goal.world, tessPlace.pin); });
    const FixedPlacement entrance = goal.PlacementOf("task17_entrance");
    const Thing garage = goal.Find("car_tier_2"), tess = goal.Find("tess");
    goal.world.me().Remove(User::carInfo);
    garage->Remove(Field::disabled);
    FieldExtensions::SetPlacement(goal.player(), entrance);
    co_await goal.Visit(tessPlace);
    co_await goal.Talk(tess, "task17.4");
}

}  // namespace

extern const GoalRows task17 = {
    {.kind = GoalKind::Task17_Step1, .play = [](Goal& goal) { return TakeCall(goal, "task17.1"); }, .completed = TellStarted},
    {.kind = GoalKind::Task17_Step2, .play = [](Goal& goal) { return TalkToTess(goal, "task17.2"); }, .fastTracked = RevealTess},
    {.kind = GoalKind::Task17_Step3, .play = StealCar},
    {.kind = GoalKind::Task17_Step4, .play = BringCar},
};

}  // namespace Zorva
