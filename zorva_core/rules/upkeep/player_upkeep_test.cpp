#include "zorva_core/rules/upkeep/player_upkeep.h"
#include <gmock/gmock.h>
#include "zorva_core/rules/economy/bank_ads.h"
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/rules/player/growth_rules.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/rules/upkeep/money_audit.h"
#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/spaces/level_info.h"
#include "zorva_core/spaces/track.h"

namespace Zorva {
namespace {

using namespace PlayerUpkeep;
using testing::ElementsAre;
using testing::IsEmpty;
using UpkeepOfPlayer = FieldTest;

TEST_F(UpkeepOfPlayer, HungerPausesOutsideOfFields) {
    refs.glob.Set(GlobInfo::stats, {.satietyDecreaseTimeout = 600, .toxicityDecreaseTimeout = 1000});
    me.Set(User::satiety, {10, 150}).Set(User::foodBonus, {.type = BonusType::Detox, .value = 30});
    DecreaseStatsSystem system(world);
    system.Startup();
    const auto run = [&](int ticks) {
        for (; ticks > 0; --ticks, ++world.currentTick.value) system.Execute();
        return std::pair{me[User::satiety].val, me[User::toxicity].val};
    };
    EXPECT_EQ(run(600), std::pair(10, 50));
    EXPECT_EQ(run(1), std::pair(9, 50));
    EXPECT_EQ(run(200), std::pair(9, 49));  // poison goes after 700 ticks
    agent.Remove(Field::presence);
    EXPECT_EQ(run(5000), std::pair(9, 49));
    EXPECT_EQ(me[User::satietyFade], (Expiring{Tick::Zero, 399}));
    agent.Set(Field::presence, {PlayerStatus::Active});
    EXPECT_EQ(run(399), std::pair(9, 49));
    EXPECT_EQ(run(1), std::pair(8, 49));

    me.Set(User::foodBonus, {.type = BonusType::Detox, .value = 120}).Set(User::satiety, {0, 150});
    system.Startup();
    run(1);
    const int before = me[User::toxicity].val;
    EXPECT_EQ(run(10), std::pair(0, before - 10));
    EXPECT_EQ(me[User::satietyFade], Expiring{});
}

TEST_F(UpkeepOfPlayer, SeveralLevelsAtOnce) {
    for (const auto& [level, xp] : {std::pair{1u, 0u}, {2, 100}, {3, 200}}) refs.levels.Ensure(level).Set(LevelInfo::level, {xp});
    me.Set(User::growth, {250, 1}).Set(User::health, {1, 100});
    EXPECT_EQ(UserExtensions::GetXpPenalty(world), 25);
    UserExtensions::LevelUp(world);
    Heal(world);
    EXPECT_EQ(me[User::growth], (Growth{200, 3}));
    EXPECT_EQ(me[User::toxicity].val, 0);
    EXPECT_EQ(me[User::health], (Limited{102, 102}));
    std::vector<int32_t> tiers;
    for (const auto& [track, tier] : world.tracks.With(Track::tier)) tiers.push_back(tier.val);
    EXPECT_THAT(tiers, ElementsAre(2, 3));
    EXPECT_EQ(world.events.Count(), 1);

    me.Ensure(User::heal).Set(User::health, {0, 102});
    agent.Ensure(Field::corpse);
    Heal(world);
    EXPECT_EQ(me[User::health].val, 0);
    EXPECT_FALSE(me.Has(User::heal));
}

TEST_F(UpkeepOfPlayer, ExperienceGrowsWithFoodAndShrinksWithinALevel) {
    me.Set(User::growth, {10, 1}).Set(User::foodBonus, {.type = BonusType::XpGain, .value = 15});
    UserExtensions::AddXp(world, 7);
    EXPECT_EQ(me[User::growth].xp, 18);
    me.Edit(User::growth)->xp = 4294967295;
    UserExtensions::AddXp(world, 4294967295);
    EXPECT_EQ(me[User::growth].xp, 4294967295);
    refs.levels.Ensure(5).Set(LevelInfo::level, {1000});
    refs.levels.Ensure(6).Set(LevelInfo::level, {1400});
    for (const auto& [xp, penalty] : {std::pair{1050u, 50u}, {1300, 100}, {1000, 0}, {900, 0}}) {
        me.Set(User::growth, {xp, 5});
        EXPECT_EQ(UserExtensions::GetXpPenalty(world), penalty) << xp;
    }
}

TEST_F(UpkeepOfPlayer, TheBagShrinksOnceItIsEmptyAndNeverOutgrowsASave) {
    const auto size = [&] {
        SetInventorySize(world);
        return me[User::inventory].Size();
    };
    me.Set(User::liftBonus, {.value = 2, .expireTick = world.currentTick + 1});
    EXPECT_EQ(size(), 12);
    me.Edit(User::inventory).Set(11, {.itemId = 1, .count = 1});
    ++world.currentTick.value;
    ExpireBonuses(world);
    EXPECT_EQ(size(), 12);
    me.Edit(User::inventory).Clear(11);
    EXPECT_EQ(size(), 10);
    me.Set(User::liftBonus, {.value = 4294967295});
    EXPECT_EQ(size(), Inventory::mostSlots);
}

TEST_F(UpkeepOfPlayer, AdvertsComeBackWithEveryPeriod) {
    refs.bank.Ensure(1).Set(BankInfo::ident, {"advertisment"}).Set(BankInfo::advertisment, {500});
    refs.bank.Ensure(2).Set(BankInfo::ident, {"advertisment_other"}).Set(BankInfo::advertisment, {500});
    me.Set(User::growth, {.level = 10});
    for (const auto& [tick, count] : {std::pair{1000u, 3}, {1499, 0}, {1500, 2}}) {
        world.currentTick = {tick};
        RenewAds(world);
        EXPECT_EQ(world.bank[1][Bank::advertisment].count, count) << tick;
        world.bank[1].Edit(Bank::advertisment)->count = 0;
    }
    world.currentTick = {1900};
    EXPECT_EQ(BankExtensions::TimeLeftForNextAd(world.bank[1], world), 100);
    EXPECT_EQ(world.bank[2][Bank::advertisment], (Bank::Advertisment{{1500}, 10}));
}

TEST_F(UpkeepOfPlayer, AttemptsToHackCarsComeBackAlsoWhileHeIsAway) {
    refs.glob.Set(GlobInfo::hackCar, {.hackCooldown = 100, .hackCount = 300});
    HackAttemptsIncreaseSystem system(world);
    const auto run = [&](int ticks) {
        for (; ticks > 0; --ticks, ++world.currentTick.value) system.Execute();
        return me[User::hackCarAttempts].count;
    };
    system.Startup();
    EXPECT_EQ(run(300), 0) << "he has not learned it yet";
    me.Set(User::hackCarAttempts, {1});
    system.Startup();
    EXPECT_EQ(run(101), 2);
    world.currentTick.value += 250;
    system.Startup();
    EXPECT_EQ(run(1), 4);
    world.currentTick.value += 100'000;
    system.Startup();
    EXPECT_EQ(run(500), 255);
}

TEST_F(UpkeepOfPlayer, EveryPaymentIsReported) {
    using namespace UserExtensions;
    constexpr int32_t full = 2147483647;
    me.Set(User::money, {.creds = 100, .coins = full - 1});
    MoneyAudit audit(world);
    audit.Startup();
    const auto tick = [&] {
        audit.Execute();
        const auto told = std::exchange(log.errors, {});
        const uint32_t records = world.tracks.Count();
        world.tracks.Clear();
        return std::pair{told, records};
    };
    EXPECT_FALSE(CanPay(me, {.creds = 101}) || CanPay(me, {.tokens = 1}) || CanPay(me, {.coins = 4294967295}));
    Settle(world, {.group = "shop", .action = "buy", .creds = 100});
    Settle(world, {.group = "bank", .action = "gift", .coins = -20});  // the purse holds no more
    EXPECT_EQ(tick(), std::pair(std::vector<std::string>{}, 2u));
    EXPECT_EQ(me[User::money], (User::Money{0, full, 0}));

    AddMoney(me, {.creds = 7});
    PayUnchecked(me, {.coins = 9});
    EXPECT_EQ(tick(), std::pair(std::vector<std::string>{"Coins log mismatch real value = 2147483638, expectedValue = 2147483647",
                                                         "Creds log mismatch real value = 7, expectedValue = 0"},
                                1u));
    EXPECT_THAT(tick().first, IsEmpty());
    me.Remove(User::money);
    EXPECT_FALSE(CanPay(me, {}));
}

}  // namespace
}  // namespace Zorva
