#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/spaces/user.h"

/// Kay sends the player to a terminal, and from there to Swampy, who teaches him to open codes.
namespace Zorva {
namespace {

/// She stands before the player and looks at him.
Thing BringKayHere(Goal& goal) {
    if (auto& kay = goal.field().FindByName("kay")) return Thing(kay);
    const FixedPlacement at = FieldExtensions::GetPlacement((*goal.player())[Field::placement]);
    const Thing kay = goal.BringTo("kay", {at.pos + at.Forward(), -at.rot}, Footing::Stands);
    kay->Set(Field::ident, {"kay"});
    FieldExtensions::FixPlacement(goal.field(), kay);
    return kay;
}

Routine MeetKay(Goal& goal) {
    const Place street = goal.Reveal("task3");
    co_await goal.Arrival(street);
    const Thing kay = BringKayHere(goal);
    co_await goal.Hear("task4.1", kay);
    kay->Destroy();
    ShowPopup(goal, ShowTutorPopupType::Deposit);
    goal.Close(street);
    TellStarted(goal);
}

Routine UnlockTerminal(Goal& goal) {
    const Place office = goal.Reveal("task4");
    co_await goal.Arrival(office);
    const Thing terminal = goal.Find("terminal"), room = goal.Find("start_room");
    const Thing next = goal.Find("next_door"), exit = goal.Find("exit_door");
    const uint32_t dialog = goal.FindDialog("task4.2");
    if (!goal.Passed(1)) {
        next.Deny(DenyReason::Task4_Stage2_NextDoor);
        terminal.Lock(0).Mark();
        goal.Pass(1);
    }
    if (!goal.Passed(2)) {
        co_await goal.Unlocked(terminal);
        terminal.Dismiss();
        goal.Pass(2);
    }
    if (!goal.Passed(3)) {
        const Thing kay = goal.Bring("kay", {room, "kay"});
        goal.world.me().Set(User::dialog, {dialog, kay->Id()});
        co_await Until([&] { return !goal.world.me().Has(User::dialog); });
        kay->Destroy();
        exit.Mark();
        goal.Close(office);
        goal.Pass(3);
    }
}

Routine CrackCypher(Goal& goal) {
    co_await goal.Visit(goal.FindPlace("swampy"));
    const Thing cypher = goal.Find("cypher");
    cypher.Offer(Interaction::Loot).Mark()->Set(Field::cypher, {});
    co_await Until([&] { return !cypher->Has(Field::cypher); });
    cypher.Dismiss();
}

}  // namespace

extern const GoalRows task04 = {
    {.kind = GoalKind::Task4_Step1, .play = MeetKay},
    {.kind = GoalKind::Task4_Step2, .play = UnlockTerminal},
    {.kind = GoalKind::Task4_Step3, .play = [](Goal& goal) { return TalkToSwampy(goal, "task4.3"); }, .fastTracked = RevealSwampy},
    {.kind = GoalKind::Task4_Step4, .play = CrackCypher},
    {.kind = GoalKind::Task4_Step5,
     .play = [](Goal& goal) { return TalkToSwampy(goal, "task4.5"); },
     .completed = [](Goal& goal) { ShowPopup(goal, ShowTutorPopupType::Vending); },
     .fastTracked = RevealSwampy},
};

}  // namespace Zorva
