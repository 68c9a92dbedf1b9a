#include "zorva_core/rules/field/ground/room_rules.h"
#include "zorva_core/rules/player/popup_rules.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/rules/upkeep/world_extensions.h"

/// Back to the terminal, which has a code now.
namespace Zorva {
namespace {

Routine CrackTerminal(Goal& goal) {
    const Place office = goal.Reveal("task4");
    co_await Until([&] {
        const bool isThere = ZorvaWorldExtensions::IsPlayerAtPinAndActive(goal.world, office.pin);
        if (!isThere && goal.world.MyCar()) goal.car().Mark();
        return isThere;
    });
    goal.Bind(office);
    const Thing terminal = goal.Find("terminal"), room = goal.Find("start_room"), next = goal.Find("next_door");
    goal.car().Mark(false);
    if (!goal.Passed(1)) {
        terminal.Offer(Interaction::Unlock).Mark()->Set(Field::cypher, {});
        next.Deny(DenyReason::Task5_Stage2_ExitDoor);
        goal.Pass(1);
    }
    if (!goal.Passed(2)) {
        co_await Until([&] { return !terminal->Has(Field::cypher); });
        terminal.Dismiss();
        RoomExtensions::OpenDoor(goal.field(), next);
        next->Remove(Field::interactable);
        goal.Pass(2);
    }
    if (!goal.Passed(4)) {
        const Thing kay = goal.Bring("kay", {room, "kay"});
        goal.Pass(3);
        co_await goal.Hear("task5.2", kay);
        kay->Destroy();
        goal.Close(office);
        UserExtensions::TryAddRateTriggerFor(goal.world.me(), RateMoment::Task5Step2);
        goal.Pass(4);
    }
}

}  // namespace

extern const GoalRows task05 = {
    {.kind = GoalKind::Task5_Step1, .play = [](Goal& goal) { return TalkToKayAtHome(goal, "task5.1"); }},
    {.kind = GoalKind::Task5_Step2, .play = CrackTerminal},
    {.kind = GoalKind::Task5_Step3, .play = [](Goal& goal) { return TalkToKayAtHome(goal, "task5.3"); }},
};

}  // namespace Zorva
