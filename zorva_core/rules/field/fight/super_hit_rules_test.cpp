/*
 * Plays the special blow through from command to aftermath on a field with a few enemies. The
 * fixture works on one weapon design: TakeWith gives it a kind of super hit and puts a stack of it
 * in the player's hand, Strike sends the command through the world's input and ticks until the
 * activity ends, and Rest reads the wait that follows. What a test changes in the design, the
 * equipment or the references stays in force for its later strikes, so the order of steps matters.
 */
#include "zorva_core/rules/field/fight/super_hit_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/fight_test.h"

namespace Zorva {
namespace {

struct SuperHitTest : FightTest {
    SuperHitTest() { weapon.Set(ItemInfo::durable, {100}); }

    void TakeWith(SuperHitType type, const InventoryStack& stack = {.damage = 7, .durability = 9}) {
        weapon.Set(ItemInfo::superHitType, {type});
        Take({.style = WeaponStyle::Knife, .range = 2, .ticks = 10, .delay = 3}, stack);
    }
    /// Until it is over.
    void Strike(const Entity<Field>& target = Entity<Field>::Nobody()) {
        // A rest left by the strike before would refuse this one. Since it is taken away here,
        // Rest() afterwards speaks of this strike alone.
        me.Remove(User::superHitBlock);
        world.input().Set(Input::castSuperHit, {target.Id()});
        // The command lies in the input until a tick takes it up, so one tick must pass before the
        // activity is asked about.
        do Ticks();
        while (AgentExtensions::IsSuperHitCast(Doing(agent)));
    }
    int Rest() const { return me.Has(User::superHitBlock) ? me[User::superHitBlock].duration : -1; }
};

TEST_F(SuperHitTest, EachKindStrikesInItsOwnWay) {
    using enum SuperHitType;
    const struct {
        SuperHitType type;
        int lost, lostByNeighbour;
        uint8_t stun = 0;
    } cases[] = {{FastFists, 17, 0}, {BatSmash, 14, 7}, {KnifePuncture, 17, 0}, {ShockerStun, 7, 0, 16}};
    for (const auto& c : cases) {
        SCOPED_TRACE(int(c.type));
        auto &mob = AddEnemy(), &neighbour = AddEnemy(11, 11), &distant = AddEnemy(10, 13);
        TakeWith(c.type);
        Strike(mob);
        EXPECT_EQ(Lost(mob), c.lost);
        EXPECT_EQ(Lost(neighbour), c.lostByNeighbour);
        EXPECT_EQ(Lost(distant), 0);
        EXPECT_EQ(mob[Field::stun].ticks, c.stun);
        EXPECT_EQ(Held().durability, 7);
        EXPECT_EQ(Rest(), 100);
        // The next kind puts its enemies on the same spots, where these would still be standing.
        for (auto* done : {&mob, &neighbour, &distant}) done->Destroy();
    }

    auto& mob = AddEnemy();
    // A hit took 2 off the durability above, from 9 to 7. With 1 left it stops at 0, and the blow
    // still lands.
    TakeWith(KnifePuncture, {.damage = 7, .durability = 1});
    me.Set(User::foodBonus, {BonusType::Melee, 20});
    Strike(mob);
    EXPECT_EQ(Lost(mob), 20);
    EXPECT_EQ(Held().durability, 0);
}

TEST_F(SuperHitTest, WhatRefusesIt) {
    using enum CanCastResult;
    auto& mob = AddEnemy();
    refs.mobs.Ensure(3).Ensure(MobInfo::flying);
    auto& bird = AddEnemy().Set(Field::agent, {3});
    auto &distant = AddEnemy(10, Fixed(12.01)), &corpse = AddEnemy().Ensure(Field::corpse);
    TakeWith(SuperHitType::FastFists);
    const auto can = [&](const Entity<Field>& target) { return SuperHitExtensions::CanCastSuperHit(field, target); };
    EXPECT_EQ(can(mob), Ok);
    // Nobody as the target means a strike at the air, which needs no enemy.
    EXPECT_EQ(can(field[0]), Ok);
    EXPECT_EQ(can(bird), BadTarget);
    EXPECT_EQ(can(distant), NeedAproach);
    EXPECT_EQ(can(corpse), BadTarget);
    EXPECT_EQ(can(agent), BadTarget);

    AgentExtensions::SetActivity(agent, ActivityType::FinishOff);
    EXPECT_EQ(can(mob), NotOk);
    AgentExtensions::StopActivity(agent);
    // The block refuses by being there, even with nothing filled in.
    me.Set(User::superHitBlock, {});
    EXPECT_EQ(can(mob), NotOk);
    me.Remove(User::superHitBlock);
    me.Edit(User::equipment).Set(0, {.itemId = 777, .count = 1});
    EXPECT_EQ(can(mob), NotOk) << "no weapon";
    me.Edit(User::equipment).Clear(0);
    EXPECT_EQ(can(mob), NotOk) << "no super hit";
    // The hand is still without a super hit, which gave NotOk just now, so the new answer shows
    // that the field is asked before the weapon.
    refs.fields.Ensure(ZorvaWorld::homeFieldInfoId).Ensure(FieldInfo::noShoot);
    EXPECT_EQ(can(mob), NotBattleLoc);
}

TEST_F(SuperHitTest, TheRestAfterIt) {
    TakeWith(SuperHitType::KnifePuncture);
    Strike();  // the air
    EXPECT_EQ(Rest(), 100);
    EXPECT_EQ(Held().durability, 9);
    refs.items.Ensure(6).Set(ItemInfo::decreaseReloadBonus, {33});
    me.Edit(User::equipment).Set(7, {.itemId = 6, .count = 1, .durability = 1});
    Strike();
    EXPECT_EQ(Rest(), 67);
    refs.items.Ensure(6).Set(ItemInfo::decreaseReloadBonus, {10});
    me.Set(User::foodBonus, {BonusType::SuperHitCdDecrease, 30});
    Strike();
    // The two bonuses multiply: 100 * 0.9 * 0.7 = 63, where their sum would leave 60.
    EXPECT_EQ(Rest(), 63);

    // What cannot wear out does not hit, and needs no rest.
    weapon.Remove(ItemInfo::durable);
    TakeWith(SuperHitType::ShockerStun);
    auto& mob = AddEnemy();
    Strike(mob);
    EXPECT_EQ(Rest(), -1);
    EXPECT_EQ(Lost(mob), 0);
    // The stun does not hang on the damage: it lands though no health was lost.
    EXPECT_TRUE(mob.Has(Field::stun));
}

TEST_F(SuperHitTest, ABrokenWeaponIsNotLostToTheBareHands) {
    refs.items.Ensure(1000).Set(ItemInfo::superHitType, {SuperHitType::FastFists}).Set(ItemInfo::durable, {9});
    refs.fistsStack.durability = 9;
    // The durability is left at 0, so the weapon is broken from the start and the fists strike in
    // its place.
    TakeWith(SuperHitType::KnifePuncture, {.damage = 7});
    auto& mob = AddEnemy(10, Fixed(10.5));
    Strike(mob);
    EXPECT_EQ(Lost(mob), 20);
    EXPECT_EQ(Held().itemId, weaponId);
}

TEST_F(SuperHitTest, ABatHitsAnyThreeOfThoseNearby) {
    TakeWith(SuperHitType::BatSmash);
    world.random.SetSeed(int(RandomId::SuperHit), 1);
    auto& mob = AddEnemy();
    std::vector<Entity<Field>*> others;
    for (int i = 0; i < 5; ++i) others.push_back(&AddEnemy(Fixed(9.6) + Fixed(0.2) * i, 11));
    std::string hits;
    for (int i = 0; i < 4; ++i) {
        // Refilled in each round, so that an x stands for a loss in that round and not in an
        // earlier one.
        for (auto* other : others) other->Set(Field::health, {1000, 1000});
        TakeWith(SuperHitType::BatSmash);
        Strike(mob);
        for (auto* other : others) hits += Lost(*other) ? 'x' : '.';
        hits += ' ';
    }
    // Each group has three x among five, besides the target itself. Which three depends on the
    // seed, so another draw from the same random stream would change the string.
    EXPECT_EQ(hits, "x.xx. ..xxx x.xx. .x.xx ");
}

}  // namespace
}  // namespace Zorva
