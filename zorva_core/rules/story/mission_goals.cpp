#include <vector>
#include "velmora/enum_names.h"
#include "velmora/text.h"
#include "zorva_core/rules/economy/shop_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/spawning_rules.h"
#include "zorva_core/rules/map/ride_rules.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/task_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

/// How the missions are played. All run out, but never while the player is at their place, and each is lost with his life.
namespace Zorva {
namespace {

const Task::Mission& MissionOf(const Goal& goal) {
    const auto* mission = goal.task().Get(Task::mission);
    if (!mission) throw StoryError("missionComp not found on task entity");
    return *mission;
}

/// Whoever leaves from here on starts over.
Routine Arrive(Goal& goal) { return goal.Arrival({MissionOf(goal).pinId}); }

bool HasRunOut(const Goal& goal) {
    const auto* mission = goal.task().Get(Task::mission);
    return !mission || (goal.world.me()[User::location].pin != mission->pinId && mission->finishTick <= goal.world.currentTick);
}

GoalCheck CheckMission(Goal& goal) {
    const bool isLost = goal.task().Has(Task::locationBind) && goal.world.me().Has(User::death);
    return isLost || HasRunOut(goal) ? GoalCheck::Fail : goal.StartOverWhenLeft();
}

// ---- Contracts

/// The client has named him.
Thing BringTarget(Goal& goal, const Entity<SpawnInfo>& point, const FixedPlacement& placement) {
    const auto* contract = goal.task().Get(Task::contract);
    if (!contract) throw StoryError("contractComp not found on task entity");
    auto& random = goal.world.random[RandomId::Location];
    auto& target = FieldGenerator::CreateMob(goal.field(), random, point, placement, contract->targetMobId);
    if (!target) throw StoryError("Boss create failed");
    return Thing(target.Set(Field::mission, {contract->nameIndex}).Set(Field::ident, point[SpawnInfo::ident]));
}

Routine Beat(Goal& goal, Thing target) {
    target.Mark();
    co_await goal.Dead(target);
    target.Mark(false);
}

Routine PlayContract(Goal& goal) {
    constexpr std::string_view name = "mission_boss";
    co_await Arrive(goal);
    if (!goal.field().FindByName(name)) {
        const FixedPlacement placement = goal.PlacementOf(name);
        const auto& point = goal.field().info[FieldInfo::spawnInfoSubspace].FindByName(name);
        BringTarget(goal, point, placement)->Set(Field::spawnRef, {point.Id(), 0});
    }
    co_await Beat(goal, goal.Find(name));
}

/// He shows himself once his room is open.
Routine PlayOfficeContract(Goal& goal) {
    constexpr std::string_view name = "boss";
    co_await Arrive(goal);
    if (!goal.field().FindByName(name)) {
        const Thing room = goal.Find("room_boss");
        co_await goal.Opened(room);
        const FixedPlacement placement = goal.PlacementOf({*room, name});
        BringTarget(goal, goal.world.refs.prefabs[(*room)[Field::prefab].prefabId][PrefabInfo::spawnInfoSubspace].FindByName(name),
                    placement);
    }
    co_await Beat(goal, goal.Find(name));
}

// ---- Jobs

Routine ClearPlace(Goal& goal) {
    co_await Arrive(goal);
    co_await goal.AllEnemiesDead();
}

ShopKind ShopOf(MissionType kind) {
    using enum MissionType;
    switch (kind) {
        case Trader1: return ShopKind::Trader1;
        case Trader2: return ShopKind::Trader2;
        case Trader3: return ShopKind::Trader3;
        case Trader4: return ShopKind::Trader4;
        default: throw StoryError(Format("Wrong missiontype {0} on trader mission", NameOf(kind)));
    }
}

/// He stays until his time is up.
Routine VisitTrader(Goal& goal) {
    co_await Arrive(goal);
    const Thing trader = goal.Find("trader_npc");
    if (!trader->Has(Field::shop)) {
        const auto* mission = goal.world.refs.tasks[goal.taskId].Get(TaskInfo::mission);
        if (!mission) throw StoryError("missionInfoComp not found on task info entity");
        trader->Set(Field::shop, {.kind = ShopOf(mission->kind)});
        ShopExtensions::RollShop(goal.world, trader);
        trader.Mark().Offer(Interaction::Trader);
    }
    co_await Until([] { return false; });
}

Routine CrackComputer(Goal& goal) {
    co_await Arrive(goal);
    co_await goal.Opened(goal.Find("last"));
    const Thing computer = goal.Find("comp_bm");
    computer.Mark().Offer(Interaction::Default)->Set(Field::cypher, {.level = 1});
    co_await Until([&] { return !computer->Has(Field::cypher); });
    computer.Dismiss();
}

Routine GatherPizzas(Goal& goal) {
    constexpr uint8_t InitializeCompleted = 10, PizzaGathered = 20;
    constexpr int count = 5;
    co_await Arrive(goal);
    const Thing van = goal.Find("van");
    std::vector<Thing> pizzas;
    for (int i = 1; i <= count; ++i) pizzas.push_back(goal.Find(Format("pizza{0}", i)));
    van.Lock(0).Deny(DenyReason::MissionPizza_Step1_Van);
    if (!goal.Passed(InitializeCompleted)) {
        for (const Thing& pizza : pizzas) pizza.Lock(30).Mark();
        goal.Pass(InitializeCompleted);
    }
    if (goal.Passed(PizzaGathered)) co_return;
    co_await Until([&] {
        uint32_t gathered = 0;
        for (const Thing& pizza : pizzas)
            if (!pizza->Has(Field::locked)) pizza.Dismiss(), ++gathered;
        const bool isDone = gathered == count;
        if (gathered != goal.progress()) {
            goal.SetProgress(gathered);
            Speak(goal, isDone ? Speech::MissionPizza_OnGatherDone : Speech::MissionPizza_OnGatherInProgress);
        }
        return isDone;
    });
    goal.Pass(PizzaGathered);
}

Routine LoadVan(Goal& goal) {
    co_await Arrive(goal);
    const Thing van = goal.Find("van");
    van.Allow().Mark().Lock(0);
    co_await goal.Unlocked(van);
    van.Mark(false);
}

// ---- The stolen car

Routine StealCar(Goal& goal) {
    const Place tess = goal.FindPlace("tess");
    co_await Arrive(goal);
    const Thing car = goal.Find("car");
    car.Lock(70).Mark();
    co_await goal.Unlocked(car);
    car.Dismiss();
    goal.world.me().Set(User::carInfo, {400});
    MapExtensions::UncheckedRideTo(goal.world, tess.pin);
}

Routine DeliverCar(Goal& goal) {
    MissionOf(goal);
    co_await goal.Visit(goal.FindPlace("tess"));
}

/// There is time enough for whoever has brought it.
GoalCheck CheckDelivery(Goal& goal) {
    const bool isThere = goal.world.me()[User::location].pin == goal.world.refs.pins.FindByName("tess").Id();
    return goal.task().Has(Task::mission) && isThere ? GoalCheck::Keep : CheckMission(goal);
}

void ReturnCar(Goal& goal) { goal.world.me().Remove(User::carInfo); }

}  // namespace

extern const GoalRows missionGoals = {
    {.kind = GoalKind::Contract, .play = PlayContract, .check = CheckMission},
    {.kind = GoalKind::ContractOffice, .play = PlayOfficeContract, .check = CheckMission},
    {.kind = GoalKind::DogAssault, .play = ClearPlace, .check = CheckMission},
    {.kind = GoalKind::StoreHeist, .play = ClearPlace, .check = CheckMission},
    {.kind = GoalKind::VanAttack, .play = ClearPlace, .check = CheckMission},
    {.kind = GoalKind::Trader, .play = VisitTrader, .check = CheckMission},
    {.kind = GoalKind::Blackmail, .play = CrackComputer, .check = CheckMission},
    {.kind = GoalKind::PizzaDelivery_Step1, .play = GatherPizzas, .check = CheckMission},
    {.kind = GoalKind::PizzaDelivery_Step2, .play = LoadVan, .check = CheckMission},
    {.kind = GoalKind::TheftAuto_Step1, .play = StealCar, .check = CheckMission},
    {.kind = GoalKind::TheftAuto_Step2,
     .play = DeliverCar,
     .check = CheckDelivery,
     .completed = ReturnCar,
     .failed = ReturnCar,
     .reset = ReturnCar},
};

}  // namespace Zorva
