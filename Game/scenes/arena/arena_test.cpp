#include "Game/scenes/arena/arena_test.h"

#include "Game/scenes/arena/showing.h"
#include "zorva_core/rules/field/room_rules.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/task.h"

namespace Game {
namespace {

TEST_F(ArenaTest, GoesAboutTheCity) {
    Open();
    EXPECT_TRUE(BodyOf(world.MyField()->FindByName("bed")));

    // A farm, where somebody walks: he is seen between his last two places.
    TravelTo(farm);
    const Body& me = *BodyOf(world.MyAgent());
    const FixedPoint before(world.MyAgent()[Field::placement].x, world.MyAgent()[Field::placement].y);
    for (int i = 0; i < 5; ++i) core.ops().Move(1, 0), Ticks();
    const float goal = float(world.MyAgent()[Field::placement].x);
    EXPECT_GT(goal, float(before.x));
    EXPECT_LT(me.place.x, goal) << "one tick behind";
    Step(0.3);
    EXPECT_FLOAT_EQ(me.place.x, goal);

    // What changes its model in mid-game fades out while the new one is there, as soon as it is loaded.
    auto& loot = Put(52, 5, 5);
    Step(1.5);
    EXPECT_EQ(BodyOf(loot)->key, "Chests/Chest_02");
    loot.Set(Field::prefab, {40});
    Step(0.4);
    EXPECT_EQ(BodyOf(loot)->key, "Cars/Car_01");
    EXPECT_EQ(arena->leaving.size(), 1u);
    loot.Destroy();
    Step(1.5);
    EXPECT_TRUE(arena->leaving.empty());

    // Rain comes by the clock, under the sky, and only after the first task.
    const int64_t rain = 157800 * 3, pause = rain + 6000;
    EXPECT_FALSE(IsRaining(*arena, rain));
    world.tasks.Ensure(1).Set(Task::completed, true);
    EXPECT_TRUE(IsRaining(*arena, rain) && IsRaining(*arena, rain + 54000 + 8999));
    EXPECT_FALSE(IsRaining(*arena, pause) || IsRaining(*arena, rain - 1));

    // An office: the next room is dark until its door swings open.
    TravelTo(office);
    EXPECT_FALSE(IsRaining(*arena, rain));
    auto& field = *world.MyField();
    auto& door = field.FindByName("door_hall");
    const Vec3 hall{15, 0, 4.5f}, reception{5, 0, 4.5f};
    EXPECT_EQ(arena->scene.place.SeenAt(hall), 0);
    EXPECT_EQ(arena->scene.place.SeenAt(reception), 1);
    const Wall& leaf = arena->scene.place.walls[size_t(arena->GetAvatar(door)->wall)];
    const Wall& far = arena->scene.place.walls[size_t(arena->GetAvatar(field.FindByName("door_copies"))->wall)];
    EXPECT_EQ(leaf.panels, "D");
    EXPECT_EQ(far.panels, "#") << "it lies between dark rooms";
    RoomExtensions::OpenDoor(field, door);
    Step(0.2);
    EXPECT_GT(leaf.open, 0);
    EXPECT_LT(leaf.open, 1);
    EXPECT_GT(arena->scene.place.SeenAt(hall), 0);
    Step(0.6);
    EXPECT_EQ(leaf.open, 1);
    EXPECT_EQ(arena->scene.place.SeenAt(hall), 1);
    EXPECT_EQ(far.panels, "D");

    // The city, where one sees the others by the clock of their own news.
    TravelTo(downtown);
    EXPECT_TRUE(arena->myGhosts);
    EXPECT_EQ(BodyOf(world.MyField()->FindByName("pharmacy"))->key, "Shop/Pharmacy");
}

TEST_F(ArenaTest, RunsOnWhateverItIsTold) {
    world.refs.fields[farm].Remove(FieldInfo::prefab);
    TravelTo(farm);
    const auto& strange = Put(4711, 6, 6);
    Step(1);
    EXPECT_TRUE(BodyOf(strange)) << "a plain thing stands in";
    EXPECT_EQ(ErrorsWith("4711"), 1);

    // The player is elsewhere from one tick to the next, and his old place stands still.
    const Avatar* me = arena->GetMyAvatar();
    const Vec3 place = me->body->place;
    ArenaScenePresenter late(flow);
    MapExtensions::SwitchLocationHome(world);
    Step(0.5);
    EXPECT_EQ(me->body->place, place);
    EXPECT_TRUE(arena->isValid());
    ReportReady(late);
    EXPECT_FALSE(late.isValid()) << "he went before he ever saw it";
}

}  // namespace
}  // namespace Game
