/*
 * Runs casts tick by tick on a small field and checks what each power does, what refuses it, and
 * how mobs choose theirs. The fixture holds one perk, and Cast and Ask swap its bonus, so all
 * powers share the same costs, delay and duration. Cast sends the player's command through the
 * whole tick, while Ask only queries and costs nothing. Steps within a test build on each other:
 * positions, charge and toxicity carry over, so moving a line can change later answers.
 */
#include "zorva_core/rules/field/fight/cast_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/fight_test.h"
#include "zorva_core/rules/field/ground/placement_rules.h"

namespace Zorva {
namespace {

using enum PerkBonusType;

/// The player has one active perk, whose power each test chooses, and an enemy 4 ahead.
struct CastTest : FightTest {
    static constexpr uint32_t perkId = 50, delay = 2, duration = 4;
    Entity<PerkInfo>& perk = refs.perks.Ensure(perkId);
    Entity<Field>& mob = AddEnemy(10, 14);

    CastTest() {
        // The value has a fraction on purpose: the shield and the projectile below are expected to
        // count 25, not 25.7.
        perk.Set(PerkInfo::value, {{25.7}}).Set(PerkInfo::distance, {{3}}).Set(PerkInfo::duration, {{30}});
        perk.Set(PerkInfo::costs, {.charge = 1, .toxicity = 5}).Set(PerkInfo::cast, {delay, duration});
        world.perks.Ensure(perkId).Set(Perk::level, {1});
        me.Set(User::activePerks, {{0, perkId}}).Set(User::charge, {5, 5}).Set(User::toxicity, {0, 100});
        refs.mobs[2].Set(MobInfo::mobType, {MobType::Organic});
        mob.Remove(Field::thickness);
        // With a single slot the mob has too little equipment for SumArmor, which then leaves its
        // armour as it is.
        mob.Edit(Field::equipment).SetSize(1);
    }
    // The default of three ticks covers the one that takes the command and the two of the delay,
    // so the effect falls in the last of them.
    void Cast(PerkBonusType power, const Entity<Field>& target, int ticks = delay + 1) {
        perk.Set(PerkInfo::bonus, {power});
        world.input().Set(Input::cast, {1, target.Id()});
        Ticks(ticks);
    }
    CanCastResult Ask(PerkBonusType power, const Entity<Field>& target) {
        perk.Set(PerkInfo::bonus, {power});
        return UserExtensions::CanCast(field, target, perk, 1);
    }
};

TEST_F(CastTest, WhatEachPowerDoes) {
    auto& nobody = Entity<Field>::Nobody();
    // A cast takes five ticks from start to finish. Three have passed in Cast, so four more surely
    // end it before the next begins.
    const auto rest = [&] { Ticks(duration); };
    Cast(Shield, nobody);
    EXPECT_EQ(agent[Field::shield], (Field::Shield{25, field.Now() + 30}));
    EXPECT_EQ(me[User::charge].val, 4);
    EXPECT_EQ(me[User::toxicity].val, 5);
    EXPECT_EQ(Doing(agent), ActivityType::CastShield);
    // Ticks four and five of the cast. Together with the 28 below they make the 30 the shield
    // lasts, counted from its effect.
    Ticks(2);
    EXPECT_EQ(Doing(agent), ActivityType::Move);
    EXPECT_FALSE(agent.Has(Field::activePerkData));
    Ticks(28);
    EXPECT_FALSE(agent.Has(Field::shield));

    Cast(Shock, mob);
    EXPECT_EQ(Doing(mob), ActivityType::Stun);
    rest();
    Cast(Projectile, mob);
    EXPECT_EQ(Lost(mob), 25);
    rest();
    Cast(Confusion, mob);
    EXPECT_EQ(mob[Field::enemy].team, Team::Player);
    Ticks(29);
    EXPECT_EQ(mob[Field::enemy].team, Team::Player);
    Ticks();
    EXPECT_EQ(mob[Field::enemy].team, Team::Enemy);
    EXPECT_FALSE(mob.Has(Field::control));

    // Four casts have left a charge of 1, and four more follow.
    me.Set(User::charge, {5, 5});
    agent.Set(Field::placement, {10, 10, 0});
    // Five steps of 0.75 make the 3.75.
    Cast(Rush, nobody, duration + 1);
    EXPECT_EQ(FieldExtensions::GetPosition(agent), FixedPoint(10, 13.75)) << "a step in each of five ticks";
    // From here the mob is 3 away, which is within the perk's distance; from 10 it would be 4 and
    // too far.
    agent.Set(Field::placement, {10, 11, 0});
    Cast(Stomp, mob);
    EXPECT_LT(FieldExtensions::DistanceTo(agent, mob), Fixed(0.1));
    EXPECT_EQ(Doing(mob), ActivityType::Stun);
    rest();
    Cast(IronFist, mob);
    EXPECT_EQ(Lost(mob), 50);
    rest();

    Cast(Jammer, nobody);
    Ticks();
    EXPECT_TRUE(agent.Has(Field::jammed) && mob.Has(Field::jammed)) << "friend and foe";
    mob.Set(Field::placement, {10, FieldExtensions::GetPosition(agent).y + 3, 0});
    rest();
    EXPECT_FALSE(mob.Has(Field::jammed)) << "at its very end";
    // The last of the four casts leaves a charge of 1, enough for the shield, so being jammed is
    // what refuses it.
    EXPECT_EQ(Ask(Shield, nobody), CanCastResult::Jammed);
    Ticks(30);
    EXPECT_FALSE(agent.Has(Field::jammed));
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(CastTest, WhatRefusesIt) {
    using enum CanCastResult;
    auto& nobody = Entity<Field>::Nobody();
    EXPECT_EQ(Ask(Shock, nobody), NeedTarget);
    EXPECT_EQ(Ask(Shock, agent), NotOk);
    EXPECT_EQ(Ask(Shock, mob), Ok);
    EXPECT_EQ(Ask(Overload, mob), BadTarget);
    // No power belongs to Melee, so the answer comes before the target is looked at.
    EXPECT_EQ(Ask(Melee, mob), NotOk);
    // Without a kind the mob suits neither Shock nor Overload.
    refs.mobs[2].Remove(MobInfo::mobType);
    EXPECT_EQ(Ask(Shock, mob), BadTarget);
    EXPECT_EQ(Ask(Overload, mob), BadTarget);
    EXPECT_EQ(Ask(Stomp, mob), NeedAproach);
    // The reach of IronFist ends at 0.5, with the limit itself included: 0.51 is refused, 0.5
    // accepted.
    mob.Set(Field::placement, {10, 10.51, 0});
    EXPECT_EQ(Ask(IronFist, mob), NeedAproach);
    mob.Set(Field::placement, {10, 10.5, 0});
    // At this distance Stomp would reach the mob, so only its flying can be the cause of
    // BadTarget.
    refs.mobs[2].Ensure(MobInfo::flying);
    EXPECT_EQ(Ask(IronFist, mob), Ok);
    EXPECT_EQ(Ask(Stomp, mob), BadTarget);

    mob.Set(Field::placement, {10, 14, 0});
    // A wall halfway between the two, which stops Confusion but not Projectile, as each power
    // names what is in its way.
    field.Create().Set(Field::placement, {10, 12, 0}).Set(Field::obstacle, {4, 0.25, Shape::Square, NavGridMask::Base});
    Ticks();
    EXPECT_EQ(Ask(Projectile, mob), Ok) << "over what one cannot walk through";
    EXPECT_EQ(Ask(Confusion, mob), NeedAproach);
    mob.Set(Field::enemy, {Team::Player});
    EXPECT_EQ(Ask(Projectile, mob), BadTarget);
    mob.Set(Field::enemy, {Team::Enemy}).Ensure(Field::corpse);
    EXPECT_EQ(Ask(Projectile, mob), BadTarget);

    // From here each new obstacle is added to the former ones and its answer wins, which pins the
    // order of the checks: charge, then toxicity (96 + 5 is over 100), then the stun.
    AgentExtensions::SetActivity(agent, ActivityType::Stun);
    EXPECT_EQ(Ask(Shield, nobody), Stunned);
    me.Set(User::toxicity, {96, 100});
    EXPECT_EQ(Ask(Shield, nobody), TooHighToxicity);
    me.Set(User::charge, {0, 5});
    EXPECT_EQ(Ask(Shield, nobody), NotEnoughCharge);
    Cast(Shield, nobody);
    EXPECT_FALSE(agent.Has(Field::activePerkData) || agent.Has(Field::shield));
    EXPECT_EQ(me[User::toxicity].val, 96);
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(CastTest, StealthLingers) {
    auto& nobody = Entity<Field>::Nobody();
    Cast(Stealth, nobody, 10);
    ASSERT_TRUE(agent.Has(Field::stealth));
    Ticks(20);
    // 5 of this is the cost of the cast; the rest came while hidden.
    EXPECT_EQ(me[User::toxicity].val, 6) << "it is poisonous";
    // One tick is enough, as switching off happens with the command and starts no cast.
    Cast(Stealth, nobody, 1);
    EXPECT_FALSE(agent.Has(Field::stealth)) << "switched off";
    EXPECT_EQ(me[User::charge].val, 4) << "for nothing";
    Cast(Stealth, nobody, 10);
    world.input().Ensure(Input::clearStealth);
    Ticks(6);
    EXPECT_TRUE(agent.Has(Field::stealth));
    Ticks();
    EXPECT_FALSE(agent.Has(Field::stealth));
}

TEST_F(CastTest, LuckIsDrawnForEveryShock) {
    perk.Set(PerkInfo::bonus, {Shock});
    // Here the player is the target, and Shock refuses a target without a kind.
    refs.mobs.Ensure(1).Set(MobInfo::mobType, {MobType::Organic});
    world.random.SetSeed(int(RandomId::PlayerPerk), 1);
    std::string stuns;
    for (int i = 0; i < 16; ++i) {
        // The first four shocks meet no resistance and all stun. With 50 learned, 7 of the other
        // 12 do.
        Learn(AntiShock, i < 4 ? 0 : 50);
        // Both must be free again, or the stun or cast of the last round would refuse this one.
        AgentExtensions::SetActivity(agent, ActivityType::Move);
        AgentExtensions::SetActivity(mob, ActivityType::Move);
        ASSERT_TRUE(CastExtensions::TryCast(field, mob, agent, perk, 1));
        // No tick is needed for a command here, since TryCast starts the cast directly; so the
        // delay alone leads to the effect.
        Ticks(delay);
        stuns += agent.Has(Field::stun) ? 'x' : '.';
        agent.Remove(Field::stun);
    }
    EXPECT_EQ(stuns, "xxxxx.x..xx.xxx.");
}

TEST_F(CastTest, MobsPlanTheirCasts) {
    perk.Set(PerkInfo::bonus, {Projectile});
    // A chance of 1 makes the first thought succeed, so the first half does not depend on the
    // seed.
    refs.mobs[2].Set(MobInfo::perk, {.perkId = perkId, .perkLevel = 1, .chance = 1, .cooldownMin = 50, .cooldownMax = 60});
    mob.Set(Field::cooldown, {}).Set(Field::velocity, {10}).Set(Field::placement, {10, 18.5, 0});
    mob.Set(Field::agro, {agent.Id(), AgroState::Startled, field.Now()});
    Ticks();
    const int64_t pause = mob[Field::cooldown].tick - field.Now();
    EXPECT_TRUE(pause >= 50 && pause <= 60) << pause;
    EXPECT_EQ(Doing(mob), ActivityType::Move) << "too far away";
    Ticks(3);
    EXPECT_EQ(Doing(mob), ActivityType::CastProjectile);
    Ticks(delay + 1);
    EXPECT_EQ(Lost(agent), 25);
    Ticks(duration);
    EXPECT_FALSE(mob.Has(Field::activePerkData));
    EXPECT_NE(Doing(mob), ActivityType::CastProjectile);

    refs.mobs[2].Set(MobInfo::perk, {.perkId = perkId, .perkLevel = 1, .chance = 0.5, .cooldownMin = 1, .cooldownMax = 1});
    world.random.SetSeed(int(RandomId::EnemyPerk), 1);
    // Only 11 ticks have passed of a pause of at least 50, so it is cleared by hand.
    mob.Set(Field::cooldown, {});
    std::string thoughts;
    for (int i = 0; i < 16; ++i) {
        mob.Remove(Field::activePerkData);
        // Plan lets the mob think before it looks at the activity, so the choice is made but stays
        // unused and can be read off. With a pause of 1 there is a thought in each tick.
        AgentExtensions::SetActivity(mob, ActivityType::Wakeup);  // too busy to cast
        Ticks();
        thoughts += mob.Has(Field::activePerkData) ? 'x' : '.';
    }
    EXPECT_EQ(thoughts, ".x..x...xx.xx..x");
}

}  // namespace
}  // namespace Zorva
