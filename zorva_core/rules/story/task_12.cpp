#include "zorva_core/rules/field/ground/room_rules.h"
#include "zorva_core/rules/story/talks.h"

/// An assistant who knows too much, behind a locked door.
namespace Zorva {
namespace {

Routine FindAssistant(Goal& goal) {
    const Place place = goal.Reveal("task12");
    co_await goal.Arrival(place);
    const Thing room = goal.Find("last_room");
    if (!goal.Passed(1)) {
        co_await goal.Opened(room);
        goal.Pass(1);
    }
    if (!goal.Passed(3)) {
        const Thing assistant = goal.Find("assistant");
        if (!goal.Passed(2)) {
            assistant.Mark();
            co_await goal.Reached(FieldAreaLayer::Area1);
            goal.Pass(2);
        }
        const Thing kay = goal.Bring("kay", {room, "kay_before"});
        co_await goal.Hear("task12.2", assistant);
        kay->Destroy();
        goal.Provoke(assistant);
        assistant.Mark(false);
        if (auto& exit = goal.field().FindByName("exit_door")) RoomExtensions::CloseDoor(goal.field(), exit);
        goal.Pass(3);
    }
    if (!goal.Passed(4)) {
        const Thing assistant = goal.Find("assistant");
        co_await goal.Dead(assistant);
        assistant.Mark(false);
        if (auto& exit = goal.field().FindByName("exit_door")) RoomExtensions::OpenDoor(goal.field(), exit);
        goal.Pass(4);
    }
    if (!goal.Passed(6)) {
        if (!goal.Passed(5)) {
            co_await goal.Reached(FieldAreaLayer::Area2);
            goal.Pass(5);
        }
        const Thing kay = goal.Bring("kay", {room, "kay_after"});
        co_await goal.Hear("task12.3", kay);
        kay->Destroy();
        goal.Pass(6);
    }
    goal.Close(place);
}

}  // namespace

extern const GoalRows task12 = {
    {.kind = GoalKind::Task12_Step1, .play = [](Goal& goal) { return TalkToKayAtHome(goal, "task12.1"); }},
    {.kind = GoalKind::Task12_Step2, .play = FindAssistant},
};

}  // namespace Zorva
