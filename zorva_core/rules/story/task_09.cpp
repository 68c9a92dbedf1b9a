#include <vector>
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

/// Tess teaches the player to break into cars.
namespace Zorva {
namespace {

/// In the order in which the arrow shows them. Any other will do as well.
std::vector<Thing> FindCars(Goal& goal) {
    std::vector<Thing> cars;
    for (const char* name : {"car6", "car5", "car2", "car7", "car1", "car8", "car4", "car3"}) cars.push_back(goal.Find(name));
    return cars;
}

/// How many cars are open. The arrow shows the first that is not.
uint32_t ShowNextCar(const std::vector<Thing>& cars) {
    uint32_t open = 0;
    bool isMarked = false;
    for (const Thing& car : cars) {
        const bool isLocked = car->Has(Field::locked);
        open += !isLocked;
        car.Mark(isLocked && !isMarked);
        isMarked |= isLocked;
    }
    return open;
}

Routine BreakIntoCars(Goal& goal) {
    const Place place = goal.Reveal("task9");
    co_await goal.Arrival(place);
    const Thing door = goal.Find("door1");
    const std::vector<Thing> cars = FindCars(goal);
    if (!goal.Passed(1)) {
        door.Lock(10).Deny(DenyReason::Task9_Step2_Door);
        goal.Pass(1);
    }
    if (!goal.Passed(2)) {
        for (const Thing& car : cars) car.Lock(20).Mark(false);
        goal.Pass(2);
    }
    while (!goal.Passed(3)) {
        const uint32_t open = ShowNextCar(cars);
        if (IsIn(goal, FieldAreaLayer::Area1)) door.Allow();
        if (!door->Has(Field::locked)) door->Remove(Field::obstacle);
        goal.SetProgress(open);
        co_await NextTick();
        if (open == cars.size()) break;
    }
    goal.Pass(3);
    door->Remove(Field::obstacle, Field::locked, Field::interactable);
    goal.Close(place);
    goal.car().Mark();
}

void GiveHackAttempts(Goal& goal) {
    goal.world.me().Set(User::hackCarAttempts, {uint8_t(goal.world.refs.glob[GlobInfo::hackCar].hackCount)});
}

Routine LearnToHack(Goal& goal) {
    co_await goal.Visit(goal.FindPlace("tess"));
    const Thing tess = goal.Find("tess");
    co_await goal.Talk(tess, "task9.3");
    GiveHackAttempts(goal);
    ShowPopup(goal, ShowTutorPopupType::CarHack);
    goal.car().Mark();
}

}  // namespace

extern const GoalRows task09 = {
    {.kind = GoalKind::Task9_Step1, .play = [](Goal& goal) { return TalkToTess(goal, "task9.1", true); }, .fastTracked = RevealTess},
    {.kind = GoalKind::Task9_Step2, .play = BreakIntoCars, .reset = [](Goal& goal) { goal.SetProgress(0); }},
    {.kind = GoalKind::Task9_Step3,
     .play = LearnToHack,
     .fastTracked =
         [](Goal& goal) {
             RevealTess(goal);
             GiveHackAttempts(goal);
         }},
};

}  // namespace Zorva
