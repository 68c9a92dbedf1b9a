#include "zorva_core/rules/story/talks.h"

/// Swampy wants a gang leader gone.
namespace Zorva {
namespace {

struct Zone {
    std::string_view area, from, to;
};
constexpr Zone trail[] = {
    {"task8.zone1", "task8.zone1_pointer", "task8.zone2_pointer"}, {"task8.zone2", "task8.zone2_pointer", "task8.zone3_pointer"},
    {"task8.zone3", "task8.zone3_pointer", "task8.zone4_pointer"}, {"task8.zone4", "task8.zone4_pointer", "task8.zone5_pointer"},
    {"task8.zone5", "task8.zone5_pointer", "task8.zone6_pointer"}, {"task8.zone6", "task8.zone6_pointer", "task8.zone7_pointer"},
    {"task8.zone7", "task8.zone7_pointer", "task8.zone8_pointer"}, {"task8.zone8", "task8.zone8_pointer", ""},
};

Routine BeatGangLeader(Goal& goal) {
    const Place place = goal.Reveal("task8");
    co_await goal.Arrival(place);
    const Thing boss = goal.Find("boss"), guard = goal.Find("boss_guard_1");
    if (!goal.Passed(2)) {
        boss.Mark();
        guard->Remove(Field::aware, Field::enemy);
    }
    if (!goal.Passed(1)) {
        PointIfThere(goal, trail[0].from);
        co_await Until([&] {
            if (IsIn(goal, FieldAreaLayer::Area1)) return true;
            for (const Zone& zone : trail) goal.PassArea(zone.area, zone.from, zone.to);
            return false;
        });
        goal.Pass(1);
    }
    if (!goal.Passed(2)) {
        co_await goal.Hear("task8.2", boss);
        goal.Provoke(boss);
        boss.Mark(false);
        goal.Provoke(guard);
        goal.Pass(2);
    }
    if (!goal.Passed(3)) {
        co_await goal.Dead(boss);
        goal.Close(place);
        PointIfThere(goal, "task8.zone9_pointer");
        goal.Pass(3);
    }
}

}  // namespace

extern const GoalRows task08 = {
    {.kind = GoalKind::Task8_Step1, .play = [](Goal& goal) { return TalkToSwampy(goal, "task8.1", true); }, .fastTracked = RevealSwampy},
    {.kind = GoalKind::Task8_Step2, .play = BeatGangLeader},
    {.kind = GoalKind::Task8_Step3, .play = [](Goal& goal) { return TalkToSwampy(goal, "task8.3"); }, .fastTracked = RevealSwampy},
};

}  // namespace Zorva
