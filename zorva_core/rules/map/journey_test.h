#pragma once
#include <gtest/gtest.h>
#include "zorva_core/core/core_test.h"
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/world/arena.h"

namespace Zorva {

constexpr uint32_t farm = 3, office = 6, downtown = 102;
constexpr int32_t pistol = 1007;

/// Goes about the shipped world as a player does, by nothing but operations.
struct JourneyTest : LocalCoreTest {
    /// To put something there that no command can bring.
    ZorvaWorld& world = WorldOf(core);
    Entity<User>& me = world.me();
    ZorvaOps& ops = core.ops();
    bool isFeared = false;  // whoever comes near him falls
    bool isTough = false;   // nobody can kill him

    explicit JourneyTest(Story story = Story::Untold) : LocalCoreTest(story) {
        core.Run({}, false);
        ops.CreatePlayer({.perkId = 12});
        Ticks();
        ComeIn();
    }
    const Entity<Field>& Find(std::string_view name) const { return world.MyField()->FindByName(name); }
    FixedPoint Here() const { return FieldExtensions::GetPosition(world.MyAgent()); }

    void ComeIn() {
        ops.Enter(world.MyLocation().Id());
        Ticks();
        ops.Ready(world.MyLocation().Id());
        Ticks();
        ASSERT_EQ(world.MyAgent()[Field::presence].status, PlayerStatus::Active);
    }
    void RideTo(uint32_t pinId) {
        ops.Ride(pinId, RideMode::Ride);
        Ticks();
        ASSERT_TRUE(me.Has(User::ride));
        const int twoFifths = int(me[User::ride].duration) * 2 / 5;
        Ticks(twoFifths - 5);
        ops.Arrive(ArriveMode::Default);
        Ticks();
        EXPECT_TRUE(me.Has(User::ride)) << "too fast";
        Ticks(5);
        ops.Arrive(ArriveMode::Default);
        Ticks();
        EXPECT_FALSE(me.Has(User::ride));
        EXPECT_EQ(me[User::location].pin, pinId);
        ComeIn();
    }
    /// Around whatever is in the way.
    void WalkTo(FixedPoint goal) {
        std::vector<FixedPoint> path;
        world.MyField()->grid.Navigate(Here(), goal, NavGridLayer::Walk, path, 20000);
        path.push_back(goal);
        for (const FixedPoint& point : path)
            for (int ticks = 0; ticks < 200 && (point - Here()).Magnitude() > Fixed(0.1); ++ticks) {
                const FixedPoint stick = (point - Here()) / (world.MyAgent()[Field::velocity].velocity / 10);
                ops.Move(stick.x, stick.y);
                if (isFeared) ops.admin.KillAround();
                if (isTough) ops.admin.RecoverHealth();
                Ticks();
            }
        ASSERT_LE((goal - Here()).Magnitude(), Fixed(0.3)) << "stuck at " << Here().ToString();
    }
    /// Whoever lives here leaves the player alone until he travels on.
    void BeNobodysEnemy() { world.MyAgent().Remove(Field::enemy); }
    void LeaveBy(const Entity<Field>& way) {
        ops.Leave(way);
        Ticks();
        EXPECT_FALSE(world.MyAgent().Has(Field::presence));
    }
    /// Shoots at whoever is nearest until he lies there.
    const Entity<Field>& KillNearest() {
        const auto& agent = world.MyAgent();
        const Entity<Field>* enemy = &agent;
        Fixed least = Fixed::MaxValue;
        for (const auto& [other, health] : world.MyField()->With(Field::health))
            if (AttackExtensions::IsHostileTo(agent, other) && !other.Has(Field::corpse) &&
                FieldExtensions::DistanceTo(agent, other) < least)
                enemy = &other, least = FieldExtensions::DistanceTo(agent, other);
        for (int ticks = 0; ticks < 200 && !enemy->Has(Field::corpse); ++ticks) {
            if (me[User::equipment][0].charge)
                ops.Attack(*enemy);
            else
                ops.Reload();
            Ticks();
        }
        EXPECT_TRUE(enemy != &agent && enemy->Has(Field::corpse));
        return *enemy;
    }
};

}  // namespace Zorva
