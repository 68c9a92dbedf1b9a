#include "zorva_core/rules/story/talks.h"

/// A break-in, and Kay beside the computer.
namespace Zorva {
namespace {

Routine BreakIn(Goal& goal) {
    const Place office = goal.Reveal("task15");
    co_await goal.Arrival(office);
    const Thing room = goal.Find("last_room"), computer = goal.Find("computer");
    if (!goal.Passed(1)) {
        co_await goal.Opened(room);
        goal.Pass(1);
    }
    if (!goal.Passed(2)) {
        computer.Mark().Lock(0);
        goal.Pass(2);
    }
    if (!goal.Passed(4)) {
        if (!goal.Passed(3)) {
            co_await goal.Unlocked(computer);
            goal.Pass(3);
        }
        const Thing kay = goal.Bring("kay", {room, "kay"});
        co_await goal.Hear("task15.1");
        computer.Mark(false);
        kay->Destroy();
        goal.Close(office);
        goal.Pass(4);
    }
}

}  // namespace

extern const GoalRows task15 = {{.kind = GoalKind::Task15_Step1, .play = BreakIn}};

}  // namespace Zorva
