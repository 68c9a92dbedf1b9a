#include "zorva_core/rules/economy/reward_rules.h"
#include <gmock/gmock.h>
#include "velmora/wire/json.h"
#include "zorva_core/rules/rules_test.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/inbox.h"
#include "zorva_core/spaces/leaderboard.h"
#include "zorva_core/world/pools.h"

namespace Zorva {
namespace {

TEST_F(RulesTest, RewardsOfASaveReachThePlayerAndBadOnesHarmNothing) {
    refs.items.Ensure(12).Set(ItemInfo::ident, {"painkiller"});
    refs.bank.Ensure(3).Set(BankInfo::ident, {"starter"}).Set(BankInfo::product, {"starter_script"});
    refs.scripts.AddFunc("starter_script", [](const Script::Context& context) {
        auto* pool = context.owner.As<StackPool>();
        pool->coins.Add(7);
        pool->items.push_back({.itemId = 12, .count = 2});
        return Script::Default;
    });
    world.leaderboards.Ensure(4).Set(Leaderboard::rewards, {.rank = 9, .data = 1});

    const Value entries = SkarnJson::Parse(R"([
        5, {"id": "no reward"}, {"reward": {"type": "cash", "coins": 1000}}, {"id": "odd", "reward": {"type": "house"}},
        {"id": "a", "reward": {"type": "cash", "coins": 5, "tokens": 1}},
        {"id": "broken", "reward": {"type": "cash", "coins": -5}},
        {"id": "half", "reward": {"type": "leaderboard", "leaderboardId": 4}},
        {"id": "b", "reward": {"type": "item", "item": "painkiller"}},
        {"id": "c", "reward": {"type": "bank", "position": "starter"}},
        {"id": "d", "reward": {"type": "leaderboard", "leaderboardId": 4, "kind": "prize_3", "rank": 2}}])");
    ZorvaWorldRewardsExtensions::ApplyRewards(world, *entries.As<List>());

    EXPECT_EQ(me[User::money], (User::Money{.creds = 0, .coins = 12, .tokens = 1}));
    std::vector<uint32_t> counts;
    for (auto [entity, stack] : world.inbox.With(Inbox::item)) counts.push_back(stack.count);
    EXPECT_THAT(counts, testing::ElementsAre(1, 2));
    EXPECT_EQ(world.leaderboards[4][Leaderboard::rewards], (Leaderboard::Rewards{.rank = 2, .data = 5}));
    EXPECT_THAT(log.all,
                testing::ElementsAre("[1000]: Reward a applied", testing::HasSubstr("broken cannot"), testing::HasSubstr("half cannot"),
                                     "[1000]: Reward b applied", "[1000]: Reward c applied", "[1000]: Reward d applied"));
}

}  // namespace
}  // namespace Zorva
