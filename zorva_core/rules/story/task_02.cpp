#include "zorva_core/rules/field/home/bench_upgrades.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/user.h"

/// At home, the player puts the computer together, and somebody speaks through it.
namespace Zorva {
namespace {

GoalCheck TrackHome(Goal& goal) {
    if (IsIn(goal, FieldAreaLayer::Area1)) Track(goal, FunnelStep::Task2_Zone1_Passed);
    if (IsIn(goal, FieldAreaLayer::Area2)) Track(goal, FunnelStep::Task2_Zone2_Passed);
    return goal.StartOverWhenLeft();
}

/// The parts lie in a locker; the player may have found others elsewhere.
Routine TakeParts(Goal& goal, Thing locker, Thing computer) {
    const auto hasParts = [&] {
        const Stacks* const recipe = FieldExtensions::GetBenchRecipe(goal.field(), computer);
        return !recipe || InventoryExtensions::HasStacks(goal.world.me()[User::inventory], *recipe) ||
               InventoryExtensions::IsEmpty((*locker)[Field::inventory]);
    };
    while (!hasParts()) co_await NextTick();
    co_await NextTick();
    locker.Mark(false);
}

Routine AssembleComputer(Goal& goal) {
    constexpr uint8_t InitCompleted = 5, LockerLooted = 10, CompAssembled = 15, DialogFinished = 20;
    co_await goal.Visit(home);
    const uint32_t bench = FindBench(goal, "home_computer").Id();
    const Thing computer = goal.Find("computer"), locker = goal.Find("locker_comp");
    const Thing kitchen = goal.Find("kitchen"), shower = goal.Find("shower");
    if (!goal.Passed(InitCompleted)) {
        locker.Mark();
        goal.car().Deny(DenyReason::Task2_Car);
        for (const Thing& closed : {kitchen, shower}) closed.Deny(DenyReason::BenchesUntilTask3Step2);
        Focus(goal, locker);
        goal.Pass(InitCompleted);
    }
    if (!goal.Passed(LockerLooted)) {
        co_await TakeParts(goal, locker, computer);
        goal.Pass(LockerLooted);
    }
    if (!goal.Passed(CompAssembled)) {
        computer.Mark();
        co_await Until([&] { return goal.world.market[bench].Has(Market::completed); });
        computer.Mark(false);
        goal.Pass(CompAssembled);
    }
    if (!goal.Passed(DialogFinished)) {
        const Thing kay = goal.Bring("kay", "kay_comp");
        co_await goal.Hear("task2.1", kay);
        kay->Destroy();
        goal.Pass(DialogFinished);
    }
}

Routine OrderWeaponBench(Goal& goal) {
    const uint32_t bench = FindBench(goal, "home_weapon_1").Id();
    goal.Find("computer").Mark();
    co_await Until([&] { return goal.world.market[bench][Market::count].val != 0; });
}

}  // namespace

extern const GoalRows task02 = {
    {.kind = GoalKind::Task2_Step1, .play = AssembleComputer, .check = TrackHome},
    {.kind = GoalKind::Task2_Step2, .play = [](Goal& goal) { return TalkToShadow(goal, "task2.2"); }},
    {.kind = GoalKind::Task2_Step3, .play = OrderWeaponBench},
    {.kind = GoalKind::Task2_Step4, .play = [](Goal& goal) { return TalkToShadow(goal, "task2.3"); }},
};

}  // namespace Zorva
