#include "zorva_core/rules/field/ground/walking_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/rules/field/ground/area_system.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"

namespace Zorva {
namespace {

using namespace FieldExtensions;

/// Somebody whose ways are 0.3 a tick.
struct WalkingTest : FieldTest {
    Entity<Field>& mob = AddMob();

    WalkingTest() {
        refs.mobs[2].Set(MobInfo::stats, {.speed = 3, .health = 100});
        me.Ensure(User::stats);
        mob.Ensure(Field::stats);
        Ticks();
    }
    /// Where a stick takes the player from the middle of the field.
    Placement Push(Fixed dx, Fixed dy) {
        agent.Set(Field::placement, {10, 10, 45});
        world.input().Set(Input::move, {dx, dy});
        Ticks();
        return agent[Field::placement];
    }
};

TEST_F(WalkingTest, TheStickMovesThePlayer) {
    const Placement still{10, 10, 45};
    const struct {
        Fixed dx, dy;
        Placement place;
    } cases[] = {
        {3, 4, {10.18, 10.24, -36.87}},
        {0.3, 0.4, {10.09, 10.12, -36.87}},
        {0, 0, {10, 10, 0}},
        {21'000'000, 0, {10.3, 10, -90}},
    };
    for (const auto& [dx, dy, place] : cases) EXPECT_EQ(Push(dx, dy), place) << dx.ToString() << " " << dy.ToString();

    refs.items.Ensure(5).Set(ItemInfo::charge, {.capacity = 12, .duration = 30});
    me.Edit(User::equipment).Set(0, {.itemId = 5, .count = 1});
    AgentExtensions::SetActivity(agent, ActivityType::Reload);
    EXPECT_NE(Push(1, 0), still);
    EXPECT_EQ(Doing(agent), ActivityType::Reload) << "both at once";
    AgentExtensions::SetActivity(agent, ActivityType::Loot);
    EXPECT_NE(Push(1, 0), still);
    EXPECT_EQ(Doing(agent), ActivityType::Move) << "who walks away leaves the chest";
    AgentExtensions::SetActivity(agent, ActivityType::Death);
    EXPECT_EQ(Push(1, 0), still);
    AgentExtensions::SetActivity(agent, ActivityType::Move);
    me.Ensure(User::dialog);
    EXPECT_EQ(Push(1, 0), still);
}

TEST_F(WalkingTest, VelocityFollowsBonusesBattleAndStealth) {
    refs.glob.Set(GlobInfo::battleModeDecreaseSpeed, {.playerAttackFactor = 20, .playerMoveFactor = 50, .mobFactor = 70});
    me.Set(User::stats, {.speed = 20});
    agent.Set(Field::battleMode, {field.Now() + 100});
    Ticks();
    EXPECT_EQ(agent[Field::velocity].velocity, Fixed(1.8));
    agent.Set(Field::stealth, {.removeTick = field.Now() + 100}).Remove(Field::battleMode);
    Ticks();
    EXPECT_EQ(agent[Field::velocity].velocity, Fixed(3.6));
    agent.Set(Field::stealth, {});
    Ticks();
    EXPECT_EQ(agent[Field::velocity].velocity, Fixed(1.8));

    refs.mobs[2].Remove(MobInfo::stats);
    Ticks();
    EXPECT_FALSE(mob) << "nobody knows how fast it is";
}

TEST_F(WalkingTest, MobsFindTheirWay) {
    mob.Set(Field::placement, {5, 10, 0});
    auto& wall = field.Create().Set(Field::placement, {8, 10, 0}).Set(Field::obstacle, {0.5, 3, Shape::Square, NavGridMask::Base});
    Ticks();
    for (int i = 0; i < 60 && GetPosition(mob) != FixedPoint(12, 10); ++i) {
        ASSERT_TRUE(TryMoveTo(field, mob, {12, 10}));
        ASSERT_FALSE(field.grid.IsBlocked(GetPosition(mob), NavGridLayer::Walk)) << GetPosition(mob).ToString();
    }
    EXPECT_EQ(GetPosition(mob), FixedPoint(12, 10)) << "round the wall";

    mob.Set(Field::placement, {5, 10, 0});
    refs.mobs[2].Ensure(MobInfo::flying);
    for (int i = 0; i < 30; ++i) TryMoveTo(field, mob, {12, 10});
    EXPECT_LT(GetPosition(mob).x, 7.5) << "sees over the wall, but walks against it";

    wall.Set(Field::placement, {8, 16, 0});
    Ticks();
    EXPECT_TRUE(TryNavigateTo(field, mob, {12, 10}, NavGridLayer::Walk));
    wall.Remove(Field::obstacle);
    Ticks();
    EXPECT_FALSE(field.grid.IsBlocked(FixedPoint(8, 16), NavGridLayer::Walk));

    AgentExtensions::SetActivity(mob, ActivityType::Death);
    const Placement fallen = mob[Field::placement];
    EXPECT_TRUE(TryMoveTo(field, mob, {1, 1}));
    EXPECT_FALSE(TryNavigateTo(field, mob, {1, 1}, NavGridLayer::Walk));
    EXPECT_EQ(mob[Field::placement], fallen);
    EXPECT_FALSE(TryMoveTo(field, field.Create(), {1, 1}));
}

TEST_F(WalkingTest, WhereOthersAre) {
    agent.Set(Field::placement, {10, 10, 90});
    mob.Set(Field::placement, {10, 13, 0}).Set(Field::thickness, {0.5});
    EXPECT_EQ(Locate(agent, mob).distance, Fixed(2.5));
    EXPECT_EQ(Locate(agent, mob).angle, Fixed(-90));
    EXPECT_EQ(DirectionTo(agent, mob), FixedPoint(0, 1));
    EXPECT_EQ(Locate(agent, field.Create()).distance, Fixed::MaxValue);
}

TEST_F(WalkingTest, AreasMarkThePlayer) {
    constexpr uint32_t roomId = 60;
    auto& spawns = refs.fields[ZorvaWorld::homeFieldInfoId].Edit(FieldInfo::spawnInfoSubspace);
    spawns.Create().Set(SpawnInfo::placement, {3, 3, 0}).Set(SpawnInfo::area, {FieldAreaLayer::Leave, Shape::Square, 2, 1});
    spawns.Create().Set(SpawnInfo::placement, {5, 3, 90}).Set(SpawnInfo::area, {FieldAreaLayer::Area2, Shape::Circle, 1, 2});
    auto& room = refs.prefabs.Ensure(roomId).Edit(PrefabInfo::spawnInfoSubspace);
    room.Create().Set(SpawnInfo::placement, {2, 0, 0}).Set(SpawnInfo::area, {FieldAreaLayer::Area1, Shape::Square, 1, 1});
    field.Create().Set(Field::placement, {10, 0, 90}).Set(Field::prefab, {roomId});
    rules.Startup();

    const struct {
        FixedPoint at;
        uint32_t mask;
    } cases[] = {{{1, 2}, 1}, {{4, 3}, 5}, {{7, 3}, 4}, {{5, 4.5}, 0}, {{10, 2.5}, 2}, {{12, 0}, 0}};
    for (const auto& [at, mask] : cases) {
        agent.Set(Field::placement, {at.x, at.y, 0});
        Ticks();
        EXPECT_EQ(agent[Field::areaFlags].mask, mask) << at.ToString();
        EXPECT_EQ(agent.Has(Field::areaFlags), mask != 0);
        EXPECT_EQ(IsInArea(agent, FieldAreaLayer::Leave), mask & 1);
    }
}

}  // namespace
}  // namespace Zorva
