#include "zorva_core/rules/field/activity_rules.h"
#include <gmock/gmock.h>
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/rules/field/ground/chest_rules.h"
#include "zorva_core/spaces/chest_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/task.h"

namespace Zorva {
namespace {

using namespace AgentExtensions;
using enum ActivityType;

struct ActivityTest : FieldTest {
    ActivityTest() {
        refs.items.Ensure(5).Set(ItemInfo::weapon, {.ticks = 20, .delay = 8}).Set(ItemInfo::charge, {.capacity = 12, .duration = 30});
        me.Edit(User::equipment).Set(0, {.itemId = 5, .count = 1, .charge = 3});
    }
    /// For how many ticks the agent is busy with what it has begun.
    int TicksOf(ActivityType activity) {
        int ticks = 0;
        for (; Doing(agent) == activity && ticks < 1000; ++ticks) Ticks();
        return ticks;
    }
};

TEST_F(ActivityTest, OneThingAtATime) {
    using enum CanStartActivityResult;
    const struct {
        ActivityType current, next;
        uint32_t after;
        CanStartActivityResult result;
    } cases[] = {
        {Move, Move, 0, Ok},        {Loot, Loot, 0, NotOk},       {EmoteDance, Attack, 0, Ok}, {Attack, Reload, 7, Ok},
        {Attack, Reload, 8, NotOk}, {Reload, Move, 20, Ok},       {Reload, Move, 21, NotOk},   {Death, Stun, 0, NotOk},
        {Wakeup, Stun, 0, Ok},      {Stun, Move, 0, Stunned},     {Stun, Stun, 0, NotOk},      {Sleep, SleepOut, 0, Ok},
        {Sleep, Move, 0, NotOk},    {Headache, Move, 900, NotOk}, {CastRush, Move, 0, NotOk},  {ActivityType(200), Move, 0, NotOk},
    };
    for (const auto& [current, next, after, result] : cases) {
        agent.Set(Field::activity, {current, field.Now() - after});
        EXPECT_EQ(CanStartActivity(field, agent, next), result) << int(current) << " to " << int(next) << " after " << after;
    }

    const auto& thing = field.Create();
    agent.Set(Field::activity, {Move, {7}});
    ASSERT_TRUE(TryStartActivity(field, agent, Move, thing));
    EXPECT_EQ(agent[Field::activity].startedTick, Tick{7});
    EXPECT_EQ(agent[Field::reference].target, thing.Id());
    SetActivity(agent, Death);
    StopActivity(agent);
    EXPECT_EQ(Doing(agent), Death);
    EXPECT_TRUE(agent.Has(Field::reference));
}

TEST_F(ActivityTest, WhatBeginsEndsInTime) {
    world.input().Ensure(Input::joke);
    Ticks();
    EXPECT_EQ(Doing(agent), Joke);
    world.input().Ensure(Input::joke);  // no second one on top
    EXPECT_EQ(TicksOf(Joke), 15);
    world.input().Set(Input::emote, {EmotionType::Angry});
    Ticks(10);
    world.input().Set(Input::emote, {EmotionType::Angry});  // the same again
    Ticks();
    EXPECT_EQ(TicksOf(EmoteAngry), 27);
    world.input().Set(Input::emote, {EmotionType::Dance});
    Ticks();
    world.input().Ensure(Input::clearActivity);
    EXPECT_EQ(TicksOf(EmoteDance), 1);

    SetActivity(agent, Wakeup);
    EXPECT_EQ(TicksOf(Wakeup), 24);
    agent.Set(Field::stun, {9});
    SetActivity(agent, Stun);
    EXPECT_EQ(TicksOf(Stun), 10);
    EXPECT_FALSE(agent.Has(Field::stun));

    refs.items.Ensure(6).Set(ItemInfo::decreaseReloadBonus, {15});
    me.Edit(User::equipment).Set(7, {.itemId = 6, .count = 1, .durability = 1});
    me.Edit(User::equipment).Set(5, {.itemId = 6, .count = 1});  // worn out
    SetActivity(agent, Reload);
    EXPECT_EQ(TicksOf(Reload), 25);  // 25.5 of 30
    EXPECT_EQ(me[User::equipment][0].charge, 12);
    me.Edit(User::equipment).Clear(0);
    SetActivity(agent, Reload);
    EXPECT_EQ(TicksOf(Reload), 1);
}

TEST_F(ActivityTest, AShowerRestoresAsMuchAsIsLeftOfIt) {
    me.Set(User::health, {1, 100}).Set(User::toxicity, {100, 100});
    SetActivity(agent, Shower);
    Ticks(12);
    EXPECT_EQ(me[User::health].val, 1);
    Ticks(25);
    EXPECT_EQ(me[User::health].val, 51);
    agent.Set(Field::stun, {1});
    SetActivity(agent, Stun);
    Ticks(5);
    EXPECT_EQ(Doing(agent), Move);
    EXPECT_EQ(me[User::shower].ticksLeft, 25);
    SetActivity(agent, Shower);
    EXPECT_EQ(TicksOf(Shower), 62);
    EXPECT_EQ(me[User::health].val, 100);
    EXPECT_EQ(me[User::toxicity].val, 0);
    EXPECT_FALSE(me.Has(User::shower));
}

TEST_F(ActivityTest, BattleModeOutlastsTheFight) {
    auto& mob = AddMob();
    refs.mobs.Ensure(3).Ensure(MobInfo::battleModeOff);
    auto& calm = AddMob(3);
    for (auto* fighter : {&mob, &calm}) {
        Fill(fighter->Edit(Field::equipment), {{5, 1}});
        SetActivity(*fighter, Attack);
    }
    world.input().Ensure(Input::maintainBattleMode);
    Ticks();
    EXPECT_TRUE(mob.Has(Field::battleMode) && agent.Has(Field::battleMode));
    EXPECT_FALSE(calm.Has(Field::battleMode));
    StopActivity(mob);
    Ticks(5);
    EXPECT_TRUE(mob.Has(Field::battleMode));
    Ticks();
    EXPECT_FALSE(mob.Has(Field::battleMode));

    // The player stands still; his next step ends it, unless he wishes it to go on.
    EXPECT_TRUE(agent.Has(Field::battleMode));
    const auto step = [&](bool isMaintained) {
        world.input().Set(Input::move, {1, 0});
        if (isMaintained) world.input().Ensure(Input::maintainBattleMode);
        Ticks();
        return agent.Has(Field::battleMode);
    };
    EXPECT_TRUE(step(true));
    EXPECT_TRUE(step(false));  // a little longer
    Ticks();
    EXPECT_FALSE(step(false));
    EXPECT_TRUE(step(true));
    me.Ensure(User::dialog);
    EXPECT_FALSE(step(true));
}

// ---- Locks, chests and the dying

struct LockTest : ActivityTest {
    Entity<ChestInfo>& info = refs.chests.Ensure(9);
    Entity<Field>& chest = field.Create();

    LockTest() {
        refs.items.Ensure(1).Set(ItemInfo::stackable, {1000});
        chest.Set(Field::chest, {9}).Set(Field::placement, {9, 10, 0}).Set(Field::interactable, {Interaction::Unlock});
        Fill(chest.Edit(Field::inventory), {{1, 50}, {5, 1}});
    }
    /// In how many ticks it opens.
    int Open(uint32_t ticks) {
        chest.Set(Field::locked, {ticks});
        SetActivity(agent, Move);
        FieldExtensions::TryStartUnlockActivity(field, chest, agent, Loot);
        int taken = 0;
        for (; chest.Has(Field::progress) && taken < 100; ++taken) Ticks();
        return taken;
    }
    template <class R>
    bool Happened(Kind<Event, R> kind) {
        for (const auto& event : world.events)
            if (event.Has(kind)) return true;
        return false;
    }
};

TEST_F(LockTest, AChestOpensInTheLastTickOfItsLock) {
    EXPECT_EQ(Open(0), 1);
    EXPECT_EQ(Open(7), 7);
    EXPECT_EQ(Doing(agent), Move);
    EXPECT_FALSE(chest.Has(Field::locked));
    EXPECT_EQ(chest[Field::interactable].interaction, Interaction::Chest);
    EXPECT_TRUE(Happened(Event::chestOpened));

    chest.Set(Field::locked, {5}).Set(Field::progress, {0, 5}).Set(Field::reference, {agent.Id()});
    Ticks();  // he has gone on
    EXPECT_FALSE(chest.Has(Field::progress));
    EXPECT_TRUE(chest.Has(Field::locked));
}

TEST_F(LockTest, AllAtOnceOrNotAtAll) {
    info.Ensure(ChestInfo::autoLoot);
    Fill(me.Edit(User::inventory), {{1, 980}, {5, 1}});
    Open(1);
    EXPECT_TRUE(chest.Has(Field::locked) && Happened(Event::fullPlayerInventory));
    Fill(me.Edit(User::inventory), {{0, 0}, {0, 0}, {0, 0}});
    Open(1);
    EXPECT_FALSE(chest.Has(Field::locked) || chest.Has(Field::interactable));
    EXPECT_TRUE(Happened(Event::credsReceived));
    EXPECT_THAT(ContentOf(me[User::inventory]),
                testing::UnorderedElementsAre(testing::Pair(1, 30), testing::Pair(5, 1), testing::Pair(0, 0)));
}

TEST_F(LockTest, OnlyAnAugmentedBodyTakesCharge) {
    info.Set(ChestInfo::autoCharge, {"no such script"});
    const auto refusal = [&] {
        world.events.Clear();
        EXPECT_EQ(Open(1), 0);
        for (const auto& [event, notice] : world.events.With(Event::notifyEvent)) return notice.notify;
        return NotifyTerm::ChargeTaken;
    };
    EXPECT_EQ(refusal(), NotifyTerm::CantChargeByArm);
    world.tasks.Ensure(10).Ensure(Task::completed);
    me.Set(User::charge, {5, 5});
    EXPECT_EQ(refusal(), NotifyTerm::ChargeInMax);
    me.Set(User::charge, {0, 5});
    Open(1);
    ASSERT_EQ(Doing(agent), ChargeEnd);
    EXPECT_EQ(TicksOf(ChargeEnd), 6);
    EXPECT_FALSE(chest.Has(Field::locked));
    EXPECT_EQ(agent[Field::placement].r, Fixed(90));
}

TEST_F(ActivityTest, WhoFinishesOffFeelsBetter) {
    refs.mobs.Ensure(2).Set(MobInfo::fatality, {.charge = 1, .hp = 20});
    auto& victim = AddMob();
    me.Set(User::health, {90, 100});
    victim.Set(Field::fatality, {field.Now() + 100});
    UncheckedStartActivity(agent, ActivityType::FinishOff, victim);
    Ticks(3);
    EXPECT_EQ(victim[Field::killer].val, agent.Id());
    EXPECT_EQ(me[User::health].val, 100);
    EXPECT_EQ(me[User::charge].val, 1);
    for (const auto& [event, end] : world.events.With(Event::finishOffEnd)) EXPECT_EQ(end, (Event::FinishOffEnd{10, 1, victim.Id()}));
    Ticks(3);
    EXPECT_EQ(Doing(agent), Move);
}

}  // namespace
}  // namespace Zorva
