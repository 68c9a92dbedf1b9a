#include "zorva_core/rules/field/mobs/aggression_rules.h"
#include "zorva_core/rules/field/fight/fight_test.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/aware_rules.h"
#include "zorva_core/spaces/pin_info.h"

namespace Zorva {
namespace {

/// Somebody in the middle of the field who looks along y, does not walk, and fights with his fists.
struct AggressionTest : FightTest {
    Entity<Field>& mob = AddGuard(10);

    AggressionTest() { agent.Remove(Field::thickness); }
    Entity<Field>& AddGuard(Fixed y, Team team = Team::Enemy) {
        auto& guard = FieldExtensions::SetDefaultAware(AddEnemy(10, y)).Set(Field::enemy, {team}).Set(Field::velocity, {0});
        guard.Edit(Field::equipment).SetSize(1);
        return guard;
    }
    void PlacePlayer(Fixed x, Fixed y) { agent.Set(Field::placement, {x, y, 0}); }
    /// An obstacle across the field that lets some things through.
    Entity<Field>& AddWall(Fixed y, NavGridMask mask) {
        return field.Create().Set(Field::placement, {10, y, 0}).Set(Field::obstacle, {4, 0.25, Shape::Square, mask});
    }
    uint32_t TargetOf(const Entity<Field>& somebody) const { return somebody[Field::agro].target; }
};

TEST_F(AggressionTest, WhoIsNoticed) {
    const struct {
        Fixed ahead;
        bool isSneaking, isNoticed;
    } cases[] = {{5, false, true}, {5.01, false, false}, {-4, false, true}, {-4.01, false, false}, {-0.5, true, false}, {4.9, true, true}};
    for (const auto& [ahead, isSneaking, isNoticed] : cases) {
        mob.Remove(Field::agro, Field::battleCry).Set(Field::placement, {10, 10, 0});
        PlacePlayer(10, 10 + ahead);
        agent.Remove(Field::stealth);
        if (isSneaking) agent.Set(Field::stealth, {field.Now() + 100, Tick::Zero});
        Ticks();
        EXPECT_EQ(mob.Has(Field::agro), isNoticed) << ahead.ToString();
    }
    mob.Remove(Field::agro);
    AddWall(12, NavGridMask::Wall);
    PlacePlayer(10, 13);
    Ticks(2);
    EXPECT_FALSE(mob.Has(Field::agro)) << "behind a wall";
    agent.Ensure(Field::loud);
    Ticks();
    EXPECT_FALSE(mob.Has(Field::agro)) << "a noise behind it";
}

TEST_F(AggressionTest, WhenItChoosesAnew) {
    PlacePlayer(10, 14);
    Ticks();
    ASSERT_EQ(TargetOf(mob), agent.Id());
    const Tick start = mob[Field::agro].startedTick;
    auto& rival = AddGuard(13, Team::EnemyA);
    Ticks(20);
    EXPECT_EQ(TargetOf(mob), agent.Id());
    Ticks();
    EXPECT_EQ(TargetOf(mob), rival.Id()) << "after 21 ticks";
    rival.Destroy();
    Ticks();
    EXPECT_EQ(TargetOf(mob), agent.Id());
    EXPECT_GT(mob[Field::agro].startedTick, start);

    Ticks(30);
    EXPECT_EQ(mob[Field::agro].startedTick, start + 22) << "taken again and again, it is one chase";
    PlacePlayer(10, 1);
    mob.Set(Field::agro, {agent.Id(), AgroState::Startled, field.Now()}).Remove(Field::hesitant);
    Ticks(10);
    EXPECT_FALSE(mob.Has(Field::hesitant));
    Ticks();
    EXPECT_TRUE(mob.Has(Field::hesitant)) << "out of sight for 10 ticks";

    auto& other = AddGuard(18, Team::EnemyA);
    const auto hit = [&](const Entity<Field>& source) {
        AttackExtensions::DealDamage(field, mob, {source.Id(), 1});
        OnEach<AggressionRules::TurnOnAttacker, Field::damage, Field::reference>(field, ZorvaEnviroment::Local)->Execute();
        DropEach<Field::damage>(field);
    };
    hit(other);
    EXPECT_EQ(TargetOf(mob), agent.Id());
    mob.Set(Field::agro, {other.Id(), AgroState::Startled, field.Now()});
    hit(agent);
    EXPECT_EQ(mob[Field::agro], (Field::Agro{agent.Id(), AgroState::Damaged, field.Now()})) << "the player draws it away";
}

TEST_F(AggressionTest, ANoiseAndACryGoRound) {
    auto &near = AddGuard(Fixed(13.99)), &far = AddGuard(14), &foe = AddGuard(19, Team::EnemyA);
    far.Set(Field::placement, {14, 10, 0});
    foe.Set(Field::placement, {1, 19, 0});
    PlacePlayer(10, 3.99);
    agent.Ensure(Field::loud);
    Ticks();
    EXPECT_FALSE(mob.Has(Field::agro));
    EXPECT_FALSE(agent.Has(Field::loud));
    PlacePlayer(10, 4);
    agent.Ensure(Field::loud);
    Ticks();
    EXPECT_EQ(TargetOf(mob), agent.Id());
    Ticks(9);
    EXPECT_FALSE(near.Has(Field::agro));
    Ticks();
    EXPECT_EQ(CountOf(Event::battleCryHappened), 1);
    EXPECT_EQ(TargetOf(near), agent.Id());
    EXPECT_FALSE(far.Has(Field::agro) || foe.Has(Field::agro));
    EXPECT_TRUE(FieldExtensions::HasAnyAliveEnemies(field));
}

TEST_F(AggressionTest, SleepersWakeAndGoHome) {
    using enum ActivityType;
    refs.mobs[2].Ensure(MobInfo::hasSleep);
    PlacePlayer(10, 1);
    std::vector<ActivityType> seen;
    const auto watch = [&](int ticks) {
        for (seen.clear(); ticks > 0; --ticks) {
            Ticks();
            seen.push_back(Doing(mob));
        }
    };
    watch(5);
    EXPECT_EQ(seen, (std::vector{SleepIn, SleepIn, SleepIn, Sleep, Sleep}));
    mob.Ensure(Field::aggressive);
    watch(5);
    EXPECT_EQ(seen, (std::vector{SleepOut, SleepOut, SleepOut, Move, Move}));

    mob.Remove(Field::agro, Field::aggressive);
    watch(2);
    mob.Ensure(Field::aggressive);  // while it falls asleep
    watch(2);
    mob.Remove(Field::agro, Field::aggressive);  // while it wakes
    const auto first = seen;
    watch(3);
    EXPECT_EQ(first, (std::vector{SleepOut, SleepOut}));
    EXPECT_EQ(seen, (std::vector{SleepOut, Move, SleepIn}));
    mob.Ensure(Field::aggressive);
    watch(4);

    refs.mobs[2].Remove(MobInfo::hasSleep);
    mob.Remove(Field::aggressive).Set(Field::velocity, {3}).Set(Field::origin, {12, 11, 90});
    agent.Ensure(Field::corpse);
    Ticks(12);
    EXPECT_FALSE(mob.Has(Field::agro));
    EXPECT_EQ(mob[Field::placement], (Placement{12, 11, 90}));
}

TEST_F(AggressionTest, HowNearTheyCome) {
    const auto comeAt = [&](const ItemInfo::Weapon& design, Fixed from) {
        weapon.Set(ItemInfo::weapon, design);
        mob.Edit(Field::equipment).Set(0, {.itemId = weaponId, .count = 1, .damage = 1});
        mob.Set(Field::velocity, {3}).Set(Field::placement, {10, from, 0}).Set(Field::agro, {agent.Id(), AgroState::Startled, field.Now()});
        Ticks(40);
        return FieldExtensions::DistanceTo(mob, agent);
    };
    PlacePlayer(10, 16);
    EXPECT_LE(comeAt({.style = WeaponStyle::Knife, .range = 1, .ticks = 8, .delay = 4}, 10), Fixed(1));
    EXPECT_GT(Lost(agent), 0);
    const Fixed fromAfar = comeAt({.style = WeaponStyle::Pistol, .range = 7, .ticks = 8, .delay = 4}, 6);
    EXPECT_TRUE(fromAfar > 2 && fromAfar <= 7) << fromAfar.ToString();

    AddWall(13, NavGridMask::Wall);
    const int before = Lost(agent);
    EXPECT_NE(comeAt({.style = WeaponStyle::Pistol, .range = 7, .ticks = 8, .delay = 4}, 12), Fixed(4));
    Ticks(40);
    EXPECT_GT(Lost(agent), before) << "from round the wall";
    mob.Remove(Field::aware).Edit(Field::equipment).Set(0, {.itemId = 99, .count = 1});
    Ticks();
    EXPECT_FALSE(mob.Has(Field::agro)) << "nothing to fight with";
}

TEST_F(AggressionTest, AFarmMakesItsDistrictTense) {
    constexpr uint32_t districtId = 50;
    auto& farm = world.MyPin();
    auto& design = refs.pins.Ensure(districtId).Set(PinInfo::tension, {.decreaseTimeout = 100});
    refs.pins.Ensure(farm.Id()).Set(PinInfo::category, {MapPinType::Farm}).Set(PinInfo::districtRef, {districtId});
    PlacePlayer(10, 12);
    Ticks(2);
    EXPECT_THAT(log.errors, testing::ElementsAre("District to tense not found"));

    auto& district = world.pins.Ensure(districtId);
    const auto visit = [&] {
        mob.Remove(Field::agro);
        farm.Remove(Pin::tensed);
        Ticks();
        return int(district[Pin::tension].value);
    };
    EXPECT_EQ(visit(), 0) << "a calm one stays calm";
    design.Set(PinInfo::tension, {.tensionLevels = {0, 1, 2}, .decreaseTimeout = 100});
    EXPECT_EQ(visit(), 1);
    EXPECT_EQ(visit(), 2);
    EXPECT_EQ(visit(), 2);
    district.Set(Pin::tension, {1});
    mob.Remove(Field::agro);
    Ticks();
    EXPECT_EQ(district[Pin::tension].value, 1) << "a step a visit";
    EXPECT_EQ(district[Pin::tensionDecrease].tick, field.Now() + 100);
}

}  // namespace
}  // namespace Zorva
