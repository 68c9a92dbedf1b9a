#pragma once
#include <initializer_list>
#include <string_view>
#include "velmora/geometry/fixed_point.h"
#include "zorva_core/rules/story/routine.h"
#include "zorva_core/rules/story/thing.h"
#include "zorva_core/world/arena.h"

namespace Zorva {

/// A place on the map.
struct Place {
    uint32_t pin;
};
inline constexpr Place home{ZorvaWorld::homePinId};

/// A point of the field's design, or of a room: `"kay_car"`, `{room, "kay"}`.
struct Spot {
    Spot(const char* name) : name(name) {}
    Spot(std::string_view name) : name(name) {}
    Spot(const Entity<Field>& room, std::string_view name) : name(name), room(&room) {}

    std::string_view name;
    const Entity<Field>* room = nullptr;
};

/// Whether others can walk through somebody. `Usual` is as the story's characters always are.
enum class Footing { Usual, Walks, Stands };

/// What a goal does in this tick.
enum class GoalCheck { Keep, Wait, Reset, Complete, Fail };

/// A goal of a task, and all that its routine can say. A routine reads like the scene that it plays:
///
///     /// A break-in, and Kay beside the computer.
///     Routine BreakIn(Goal& goal) {
///         const Place office = goal.Reveal("task15");
///         co_await goal.Arrival(office);  // whoever leaves it starts over
///         const Thing room = goal.Find("last_room"), computer = goal.Find("computer");
///         if (!goal.Passed(1)) {
///             co_await goal.Opened(room);
///             goal.Pass(1);
///         }
///         if (!goal.Passed(2)) {
///             computer.Mark().Lock(0);
///             goal.Pass(2);
///         }
///         if (!goal.Passed(3)) {
///             co_await goal.Unlocked(computer);
///             const Thing kay = goal.Bring("kay", {room, "kay"});
///             co_await goal.Hear("task15.1");
///             computer.Mark(false);
///             kay->Destroy();
///             goal.Pass(3);
///         }
///         goal.Close(office);
///     }
///
/// Of all this only the number of the last section is saved. After a load, an error or a reset the routine runs from its top and
/// skips what is passed; so what stands outside of sections can be repeated, and looks things up before it changes any. Its end
/// completes the goal. Whatever is not found is a StoryError, and the routine starts over in the next tick. For all that is not
/// here there are the rules: `UserExtensions::TrackFunnel(goal.world, …)`, `FieldExtensions::TurnToFriend(punk)`.
class Goal {
public:
    Goal(ZorvaWorld& world, uint32_t taskId, uint32_t goalId) : world(world), taskId(taskId), goalId(goalId) {}

    ZorvaWorld& world;
    const uint32_t taskId, goalId;

    Entity<Task>& task() const { return world.tasks[taskId]; }
    const Entity<GoalInfo>& info() const;

    // ---- How far it has come

    /// Sections are numbered upward; a number stands for all before it as well.
    bool Passed(uint8_t section) const;
    void Pass(uint8_t section);
    /// Of those that the goal counts, such as enemies.
    uint32_t progress() const;
    uint32_t total() const;
    void SetProgress(uint32_t count);

    // ---- Places

    Place FindPlace(std::string_view name) const;
    /// Shows it on the map.
    Place Reveal(std::string_view name) const;
    void Reveal(Place place) const;
    /// It is gone from the map once the player has left.
    void Close(Place place) const;
    /// Where the first task goes on after the club. It differs between the groups of a test, until the player has been there.
    Place FindHideout() const;

    /// The player has arrived and is ready, in this field of the place or in any.
    Routine Visit(Place place);
    Routine Visit(Place place, uint32_t stage);
    /// The same, and from then on the goal starts over when he leaves.
    Routine Arrival(Place place);
    /// Takes him to this field of the place, unless he is there.
    Routine Transfer(Place place, uint32_t stage);
    void Bind(Place place);
    void Unbind();

    // ---- Things and people in the field

    Arena& field() const;
    Thing player() const { return Thing(world.MyAgent()); }
    Thing car() const { return Thing(world.MyCar()); }
    Thing Find(std::string_view name) const;
    FixedPlacement PlacementOf(Spot spot) const;
    /// Whoever is called like the spot, or else somebody new who stands there.
    Thing Bring(std::string_view mob, Spot spot, Footing footing = Footing::Usual) const;
    Thing BringTo(std::string_view mob, const FixedPlacement& placement, Footing footing = Footing::Usual) const;
    /// The same for a bare thing, such as what an arrow points at.
    Thing PutUp(std::string_view spot) const;
    /// Turns somebody on the player.
    void Provoke(const Thing& mob) const;

    Routine Unlocked(Thing thing);
    /// The player has found the way into a room, whose doors he is shown.
    Routine Opened(Thing room);
    Routine Dead(Thing mob);
    /// He is dead, and the player has taken what he had.
    Routine Looted(Thing mob);
    /// He is shown one after another, unless he is to go to somebody or something else.
    Routine AllEnemiesDead();
    /// The nearest who is alive; nobody if there is none.
    Entity<Field>& FindEnemy() const;
    /// The player stands in an area of that kind. He is shown the way there, unless he is to go to somebody or something.
    Routine Reached(FieldAreaLayer area);
    /// Somebody walks there in a straight line. What is in his way for long he passes by.
    Routine Walk(Thing mob, Spot spot);
    /// Somebody strikes once.
    Routine Attack(Thing mob, Thing target);

    // ---- Dialogs

    uint32_t FindDialog(std::string_view name) const;
    /// It begins by itself. The player and his partner turn to each other, or the partner to somebody else.
    Routine Hear(std::string_view dialog);
    Routine Hear(std::string_view dialog, Thing partner);
    Routine Hear(std::string_view dialog, Thing partner, Thing lookAt);
    /// The player has to go and talk to somebody. Two goals may speak through one partner: the second waits for the first.
    Routine Talk(Thing partner, std::string_view dialog, bool isMarked = true);
    /// The same with a thing that can be used besides, such as a computer.
    Routine TalkThrough(Thing thing, std::string_view dialog);
    /// The player can neither walk nor fight, at most until the routine ends or starts over.
    void BeginCutScene();
    void EndCutScene();

    // ---- The way through a field

    /// In an area of that name the arrow goes on from one thing to the next; each may be "".
    bool PassArea(std::string_view area, std::string_view from, std::string_view to) const;
    /// The same, once, for a step by which it is counted how far new players come.
    void TrackArea(FunnelStep step, std::string_view area, std::string_view from, std::string_view to) const;

    // ---- Checks

    /// Starts over when the player has left the place to which the goal is bound.
    GoalCheck StartOverWhenLeft() const;
    /// Of daily tasks: the task has failed then.
    GoalCheck FailWhenLeft() const;

    /// Whether the task is still at the goal's step.
    bool IsCurrent() const;

private:
    bool IsAway() const;
    Routine WalkTo(Thing mob, FixedPoint target);

    bool _isInCutScene = false;
};

/// How a goal of one kind is played: by a routine, or by a number that is asked in every tick and ends it at its total. The rest are
/// hooks, for the few goals that need them.
struct GoalRow {
    GoalKind kind;
    Routine (*play)(Goal&) = nullptr;
    uint32_t (*measure)(Goal&) = nullptr;

    GoalCheck (*check)(Goal&) = [](Goal& goal) { return goal.StartOverWhenLeft(); };  // comes before the routine in each tick
    void (*completed)(Goal&) = nullptr;                                               // by its routine, by its check or by a tester
    void (*fastTracked)(Goal&) = nullptr;                                             // by a tester alone, and after that
    void (*failed)(Goal&) = nullptr;
    void (*reset)(Goal&) = nullptr;
};

/// The goals of one task. A file `task_05.cpp` ends with its own, and so it is part of the game; no other file knows of it:
///
///     extern const GoalRows task05 = {
///         {.kind = GoalKind::Task5_Step1, .play = [](Goal& goal) { return TalkToKay(goal, "task5.1"); }},
///         {.kind = GoalKind::Task5_Step2, .play = HackTerminal},
///     };
///
/// Other goals lie in files such as `general_goals.cpp`, with `generalGoals`.
using GoalRows = std::initializer_list<GoalRow>;

}  // namespace Zorva
