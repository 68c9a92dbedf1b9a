#include "zorva_core/rules/story/talks.h"
#include "zorva_core/spaces/user.h"

/// Vera has come to the city, and Kay knows her.
namespace Zorva {
namespace {

Routine MeetVera(Goal& goal) {
    const Place downtown = goal.FindPlace("downtown");
    co_await goal.Visit(downtown, 0);
    goal.Bind(downtown);
    const Thing vera = goal.Bring("vera", "task19_vera");
    const uint32_t dialog = goal.FindDialog("task19.2");
    vera.Offer(Interaction::Talk).Mark()->Set(Field::dialog, {dialog});
    const auto& me = goal.world.me();
    co_await Until([&] { return (me.Has(User::dialog) && me[User::dialog].dialogId == dialog) || !vera->Has(Field::dialog); });
    const Thing kay = goal.Bring("kay", "task19_kay");
    co_await Until([&] { return !vera->Has(Field::dialog); });
    kay->Destroy();
    vera.Dismiss()->Ensure(Field::removeOnLeave);
}

}  // namespace

extern const GoalRows task19 = {
    {.kind = GoalKind::Task19_Step1, .play = [](Goal& goal) { return TalkToKayAtHome(goal, "task19.1"); }},
    {.kind = GoalKind::Task19_Step2, .play = MeetVera},
};

}  // namespace Zorva
