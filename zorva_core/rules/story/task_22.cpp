#include "zorva_core/rules/field/home/bench_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

/// Parts for a car of one's own.
namespace Zorva {
namespace {

Routine HearPlan(Goal& goal) {
    co_await goal.Visit(goal.FindPlace("tess"));
    const Thing car = goal.Find("car_tier_2"), tess = goal.Find("tess");
    car->Ensure(Field::disabled);
    co_await goal.Talk(tess, "task22.2");
}

Routine TakeParts(Goal& goal) {
    constexpr uint8_t Stage0InitializeCompleted = 5, Stage0Passed = 10, Stage1InitializeCompleted = 15, Stage2KillAllCompleted = 20,
                      Stage3Dialog1Completed = 25;
    const Place place = goal.Reveal("task22");
    co_await goal.Arrival(place);
    if (!goal.Passed(Stage0Passed)) {
        co_await goal.Transfer(place, 0);
        const Thing exit = goal.Find("exit");
        if (!goal.Passed(Stage0InitializeCompleted)) exit.Mark().Lock(0);
        goal.Pass(Stage0InitializeCompleted);
        co_await goal.Unlocked(exit);
        goal.Pass(Stage0Passed);
    }
    co_await goal.Transfer(place, 1);
    const Thing car = goal.Find("car");
    if (!goal.Passed(Stage1InitializeCompleted)) {
        car.Mark().Lock(0).Deny(DenyReason::Task22_Step2_Car);
        goal.Pass(Stage1InitializeCompleted);
    }
    if (!goal.Passed(Stage2KillAllCompleted)) {
        co_await goal.AllEnemiesDead();
        car.Allow();
        goal.Pass(Stage2KillAllCompleted);
    }
    if (!goal.Passed(Stage3Dialog1Completed)) {
        co_await goal.Unlocked(car);
        co_await goal.Hear("task22.3");
        car.Dismiss();
        goal.Pass(Stage3Dialog1Completed);
    }
    goal.Close(place);
}

/// The car can be put together, like a bench. It is entered once, whoever does it first.
void MakeBench(Goal& goal, Arena& field, Entity<Field>& car) {
    const uint32_t bench = FindBench(goal, "car_2").Id();
    if (!car.Has(Field::bench)) car.Set(Field::bench, {0, bench, BenchType::Car});
    BenchExtensions::EnsureBenchComponents(field, car);
    auto& built = goal.world.market.Ensure(bench);
    if (!built.Has(Market::built)) built.Set(Market::built, {{field.info.Id()}, {car.Id()}});
    car.Remove(Field::disabled);
}

Routine BringParts(Goal& goal) {
    const Place tessPlace = goal.FindPlace("tess");
    co_await Until([&] { return goal.world.me()[User::location].pin == tessPlace.pin; });
    const Thing car = goal.Find("car_tier_2"), tess = goal.Find("tess");
    MakeBench(goal, goal.field(), car);
    car->Remove(Field::interactable);
    co_await goal.Visit(tessPlace);
    co_await goal.Talk(tess, "task22.4");
    car.Offer(Interaction::Bench);
    Focus(goal, car);
    ShowPopup(goal, ShowTutorPopupType::CarResources);
}

/// The player may be elsewhere, and never have been there.
void MakeBenchFromAfar(Goal& goal) {
    const auto& fields = goal.world.pins[goal.FindPlace("tess").pin][Pin::stage].fields;
    auto& location = goal.world.locations[fields.empty() ? 0 : fields[0]];
    if (!location.Has(Location::field)) return goal.world.Log("Can't find Tess's location in save");
    Arena& field = Arena::Of(location);
    auto& car = field.FindByName("car_tier_2");
    if (!car) throw StoryError("FieldEntity car_tier_2 not found in space");
    MakeBench(goal, field, car);
    car.Set(Field::interactable, {Interaction::Bench});
}

}  // namespace

extern const GoalRows task22 = {
    {.kind = GoalKind::Task22_Step1, .play = [](Goal& goal) { return TakeCall(goal, "task22.1"); }, .completed = TellStarted},
    {.kind = GoalKind::Task22_Step2, .play = HearPlan, .fastTracked = RevealTess},
    {.kind = GoalKind::Task22_Step3, .play = TakeParts},
    {.kind = GoalKind::Task22_Step4, .play = BringParts, .fastTracked = MakeBenchFromAfar},
};

}  // namespace Zorva
