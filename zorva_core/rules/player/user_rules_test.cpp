#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/rules/player/limited_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/rules/player/popup_rules.h"
#include "zorva_core/rules/rules_test.h"
#include "zorva_core/rules/story/quest_reward_rules.h"
#include "zorva_core/rules/story/tome_rules.h"
#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/perk.h"
#include "zorva_core/spaces/perk_info.h"
#include "zorva_core/spaces/quest.h"
#include "zorva_core/spaces/quest_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/tome.h"
#include "zorva_core/spaces/tome_info.h"
#include "zorva_core/spaces/track.h"

namespace Zorva {
namespace {

using namespace UserExtensions;
using UserRulesTest = RulesTest;

TEST_F(UserRulesTest, HealthComesFromLevelPerksAndFood) {
    EXPECT_EQ(CalculateMaxHp(world), 100u);
    me.Set(User::growth, {.level = 30}).Set(User::satiety, {.val = 0, .max = 150});
    EXPECT_EQ(CalculateMaxHp(world), 109u);

    refs.perks.Ensure(1).Set(PerkInfo::bonus, {PerkBonusType::MaxHealth}).Set(PerkInfo::value, {{1, 2.5}});
    refs.perks.Ensure(2).Set(PerkInfo::bonus, {PerkBonusType::MaxHealth}).Set(PerkInfo::value, {{3.9}});
    refs.perks.Ensure(3).Set(PerkInfo::bonus, {PerkBonusType::Lift}).Set(PerkInfo::value, {{4}});
    for (const uint32_t id : {1u, 2u, 3u}) world.perks.Ensure(id).Set(Perk::level, {1});
    world.perks[1].Set(Perk::level, {2});
    me.Set(User::armPerks, {{0, 1}}).Set(User::headPerks, {{2}}).Set(User::bodyPerks, {{3}}).Set(User::activePerks, {{1}});
    EXPECT_EQ(CalculateMaxHp(world), 114u) << "each perk counts in whole points";
    EXPECT_EQ(GetActiveInventorySlotsCount(world), 14u);
    world.perks[2].Set(Perk::level, {0});
    me.Set(User::foodBonus, {.type = BonusType::MaxHealth, .value = 10});
    EXPECT_EQ(CalculateMaxHp(world), 121u);
}

TEST_F(UserRulesTest, PerkSlotsOpenWithTheLevel) {
    const struct {
        uint32_t level, active, arm, body, head;
    } cases[] = {{1, 2, 1, 1, 1}, {12, 2, 1, 2, 1}, {45, 3, 3, 3, 3}, {97, 3, 4, 4, 4}, {98, 4, 4, 4, 4}, {200, 4, 5, 5, 5}};
    for (const auto& [level, active, arm, body, head] : cases) {
        me.Set(User::growth, {.level = level});
        world.tasks.Ensure(10).Remove(Task::completed);
        EXPECT_EQ(GetPerksCountFor(world, PerkBodyPart::Active), 1u) << "before the body is augmented";
        world.tasks[10].Ensure(Task::completed);
        EnsurePerkSlotSize(world);
        EXPECT_EQ(me[User::activePerks].slots.size(), active) << level;
        EXPECT_EQ(me[User::armPerks].slots.size(), arm) << level;
        EXPECT_EQ(me[User::bodyPerks].slots.size(), body) << level;
        EXPECT_EQ(me[User::headPerks].slots.size(), head) << level;
    }
}

TEST_F(UserRulesTest, FunnelStepsAreReportedOnceAndInOrder) {
    TrackFunnel(world, FunnelStep::Created);
    me.Ensure(User::funnel);
    for (const FunnelStep step : {FunnelStep::Created, FunnelStep::Created, FunnelStep::Connected}) TrackFunnel(world, step);
    ASSERT_EQ(world.tracks.Count(), 1u);
    EXPECT_EQ(world.tracks[1][Track::action], (Track::Action{"funnel", "Created"}));
    EXPECT_EQ(world.tracks[1][Track::item].val, 4);
    EXPECT_EQ(me[User::funnel].step, FunnelStep::Created);
}

TEST_F(UserRulesTest, VouchersEndWithTheirSales) {
    me.Set(User::voucher, {.itemId = 5});
    world.bank.Ensure(3).Set(Bank::voucher, {20}).Set(Bank::counter, {1});
    world.bank.Ensure(70).Set(Bank::voucher, {30});
    RemoveVoucher(world);
    EXPECT_FALSE(me.Has(User::voucher) || world.bank[3].Has(Bank::voucher) || world.bank[70].Has(Bank::voucher));
    EXPECT_TRUE(world.bank[3].Has(Bank::counter));
}

TEST_F(UserRulesTest, SeenPopupsAreFlags) {
    for (const TutorType type : {TutorType::None, TutorType::Tension, TutorType::Stealth, TutorType(33), TutorType(-1)})
        MarkShowed(me, type);
    EXPECT_EQ(me[User::tutorPopup].flags, 1u | 1u << 22);
    EXPECT_TRUE(IsShowed(me, TutorType::None) && IsShowed(me, TutorType::Stealth));
    EXPECT_FALSE(IsShowed(me, TutorType::Passes) || IsShowed(me, TutorType(33)));
    MarkShowed(me, OfferPopupType::Vault2);
    EXPECT_EQ(me[User::offerPopup].flags, 2u);
    EXPECT_TRUE(IsShowed(me, OfferPopupType::Vault2));
}

TEST_F(UserRulesTest, ThePlayerIsAskedForStarsOnceAtATime) {
    TryAddRateTriggerFor(me, RateMoment::Task16);
    TryAddRateTriggerFor(me, RateMoment::Task5Step2);
    EXPECT_EQ(me[User::rate].statuses, (std::vector<uint8_t>{0, 0, 1}));
    EXPECT_EQ(CanShowRatePopup(me, true), RateMoment::Task16);
    EXPECT_EQ(CanShowRatePopup(me, false), std::nullopt);
    me.Edit(User::rate)->statuses[2] = uint8_t(RateState::Bad);
    TryAddRateTriggerFor(me, RateMoment::Task16);
    EXPECT_EQ(CanShowRatePopup(me, true), std::nullopt);
    TryAddRateTriggerFor(me, RateMoment::Charger1Complete);
    EXPECT_EQ(CanShowRatePopup(me, true), RateMoment::Charger1Complete);
    me.Edit(User::rate)->statuses[0] = uint8_t(RateState::Star3);
    EXPECT_EQ(CanShowRatePopup(me, true), std::nullopt);
}

TEST_F(UserRulesTest, AnswersOnlyGoOnFromWhatWasAsked) {
    using enum RateState;
    me.Edit(User::rate)->statuses = {0, uint8_t(ReadyPopup1)};
    const auto rate = [this](int moment, RateState state) {
        Rate(world, {.rateMoment = RateMoment(moment), .rateState = state});
        return RateState(me[User::rate].statuses[1]);
    };
    EXPECT_EQ(rate(1, Star5), ReadyPopup1);
    EXPECT_EQ(rate(0, Good), ReadyPopup1);
    EXPECT_EQ(rate(7, Good), ReadyPopup1);
    EXPECT_EQ(rate(1, ShownPopup1), ShownPopup1);
    EXPECT_EQ(rate(1, Good), ReadyPopup2);
    EXPECT_EQ(rate(1, Bad), ReadyPopup2);
    EXPECT_EQ(rate(1, ShownPopup2), ShownPopup2);
    EXPECT_EQ(rate(1, RateState(12)), ShownPopup2);
    EXPECT_EQ(rate(1, Star4), Star4);
    EXPECT_EQ(me[User::rate].statuses[0], 0);
}

TEST_F(UserRulesTest, PassesOpenTiersAndQuestRewards) {
    Pass pass;
    for (const uint32_t tier : {0u, 1u, 3u, 9u, 35u}) SetTier(pass, tier);
    EXPECT_EQ(pass.flags, 0b101);
    EXPECT_EQ(GetMaxTier(pass), 3);
    EXPECT_TRUE(HasTier(pass, 0) && HasTier(pass, 3));
    EXPECT_FALSE(HasTier(pass, 2) || HasTier(pass, 9));

    refs.quests.Ensure(1).Ensure(QuestInfo::chapter).Set(QuestInfo::tier, {3});
    refs.quests.Ensure(2).Set(QuestInfo::parent, {1});
    auto& quest = world.quests.Ensure(2);
    const auto reward = [&] { return GetAvailableQuestRewardType(world, quest); };
    EXPECT_EQ(reward(), QuestRewardType::None);
    quest.Ensure(Quest::completed);
    EXPECT_EQ(reward(), QuestRewardType::Free);
    me.Set(User::questPremium, pass);
    EXPECT_EQ(reward(), QuestRewardType::All);
    quest.Ensure(Quest::rewardedFree);
    EXPECT_EQ(reward(), QuestRewardType::Paid);
}

TEST_F(UserRulesTest, PagesAreReadOnce) {
    refs.tomes.Ensure(1).Set(TomeInfo::size, {5});
    auto& tome = world.tomes.Ensure(1);
    tome.Edit(Tome::content)->pages = {2, 0};
    TomeExtensions::TryReadPages(world, {.tomes = {1, 1, 1, 1, 2, 1}, .pages = {0, 1, 6, 5, 1}});
    EXPECT_EQ(tome[Tome::content].pages, (std::vector<uint8_t>{2, 0, 0, 0, 1}));
    EXPECT_FALSE(world.tomes[2]);
}

TEST(LimitedRules, ValuesStayBetweenZeroAndTheLimit) {
    Limited health{.val = 80, .max = 100};
    FieldExtensions::Increment(health, 2147483647);
    EXPECT_EQ(health, (Limited{100, 100}));
    FieldExtensions::SetMax(health, 50);
    EXPECT_EQ(health, (Limited{50, 50}));
    FieldExtensions::Increment(health, -60);
    EXPECT_EQ(health, (Limited{0, 50}));
}

}  // namespace
}  // namespace Zorva
