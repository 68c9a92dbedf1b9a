#include "zorva_core/rules/player/popup_rules.h"
#include "zorva_core/rules/story/talks.h"

/// Boris has trouble with punks. The first of them shows how to finish somebody off.
namespace Zorva {
namespace {

void ShowOnce(Goal& goal, TutorType seen, ShowTutorPopupType popup) {
    if (!UserExtensions::IsShowed(goal.world.me(), seen)) ShowPopup(goal, popup);
}

/// He may have died of the blow itself. Then there is nothing to finish. Otherwise the arrow shows him, not the door that stays shut until
/// it is done.
Routine FinishOff(Goal& goal, Thing punk) {
    if (punk->Has(Field::fatality)) {
        ShowOnce(goal, TutorType::FatalityPopup, ShowTutorPopupType::Fatality);
        punk.Mark()->Set(Field::fatality, {Tick::Zero}).Ensure(Field::pointerTarget);
        co_await Until([&] { return !punk->Has(Field::fatality); });
    }
    punk.Mark(false)->Remove(Field::pointerTarget);
}

Routine BeatPunks(Goal& goal) {
    const Place place = goal.Reveal("task11");
    co_await goal.Arrival(place);
    const Thing punk1 = goal.Find("punk1"), punk2 = goal.Find("punk2"), punk3 = goal.Find("punk3"), punk4 = goal.Find("punk4");
    const Thing door = goal.Find("door");
    if (!goal.Passed(1)) {
        door.Lock(0).Deny(DenyReason::Task11_Door).Mark();
        punk2.Mark();
        for (const Thing& punk : {punk3, punk4}) punk->Remove(Field::enemy, Field::aware, Field::interactable);
        goal.Pass(1);
    }
    if (!goal.Passed(2)) {
        co_await goal.Reached(FieldAreaLayer::Area1);
        goal.Pass(2);
    }
    if (!goal.Passed(3)) {
        co_await goal.Hear("task11.2");
        goal.Provoke(punk1);
        goal.Pass(3);
    }
    if (!goal.Passed(4)) {
        co_await Until([&] { return punk1->Has(Field::fatality) || punk1->Has(Field::corpse); });
        goal.Pass(4);
    }
    if (!goal.Passed(5)) {
        co_await FinishOff(goal, punk1);
        goal.Pass(5);
    }
    if (!goal.Passed(6)) {
        door.Allow();
        co_await goal.Unlocked(door);
        door.Mark(false)->Remove(Field::obstacle);
        ShowOnce(goal, TutorType::ImplantsPopup, ShowTutorPopupType::Implants);
        goal.Pass(6);
    }
    if (!goal.Passed(7)) {
        co_await goal.Reached(FieldAreaLayer::Area2);
        goal.Pass(7);
    }
    if (!goal.Passed(8)) {
        co_await goal.Hear("task11.3", punk2);
        for (const Thing& punk : {punk2, punk3, punk4}) goal.Provoke(punk);
        punk2.Mark(false);
        goal.Pass(8);
    }
    if (!goal.Passed(9)) {
        co_await goal.Dead(punk2);
        goal.Close(place);
        UserExtensions::TryAddRateTriggerFor(goal.world.me(), RateMoment::Task11Step2);
        goal.Pass(9);
    }
}

}  // namespace

extern const GoalRows task11 = {
    {.kind = GoalKind::Task11_Step1, .play = [](Goal& goal) { return TalkToBoris(goal, "task11.1"); }},
    {.kind = GoalKind::Task11_Step2, .play = BeatPunks},
    {.kind = GoalKind::Task11_Step3, .play = [](Goal& goal) { return TalkToBoris(goal, "task11.4"); }},
};

}  // namespace Zorva
