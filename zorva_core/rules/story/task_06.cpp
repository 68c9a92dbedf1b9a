#include "zorva_core/rules/story/talks.h"

/// Keruck calls, and wants to meet.
namespace Zorva {
namespace {

Routine MeetKeruck(Goal& goal) {
    co_await goal.Visit(goal.FindPlace("downtown"), 0);
    const Thing keruck = goal.Bring("keruck", "keruck_task6"), exit = goal.Find("exit_1");
    co_await goal.Talk(keruck, "task6.2");
    exit.Mark();
    ShowPopup(goal, ShowTutorPopupType::Fixer);
}

}  // namespace

extern const GoalRows task06 = {
    {.kind = GoalKind::Task6_Step1, .play = [](Goal& goal) { return TakeCall(goal, "task6.1", true); }, .completed = TellStarted},
    {.kind = GoalKind::Task6_Step2, .play = MeetKeruck},
};

}  // namespace Zorva
