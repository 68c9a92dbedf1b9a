#include "zorva_core/rules/economy/bank_offers.h"
#include "zorva_core/rules/economy/bank_prices.h"
#include "zorva_core/rules/economy/daily_gift.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/known_ids.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::BankExtensions {
namespace {

bool IsWithinLimit(const Entity<BankInfo>& offer, const ZorvaWorld& world) {
    const auto* limited = offer.Get(BankInfo::limited);
    return !limited || GetBuyCounter(world, offer) < limited->max;
}

/// Tests show an offer to one group of players. Whoever takes part in none sees what is for no group.
bool IsShowedByAb(const Entity<BankInfo>& offer, const ZorvaWorld& world) {
    const auto& [group, test] = offer[BankInfo::aB];
    if (test == ABTestName::None) return true;
    return world.me().Has(User::aB) ? UserExtensions::IsUnderAb(world.me(), test, group) : group == ABGroup::None;
}

/// The first fixer costs nothing; the others are sold to who has used it up.
bool IsFreeFixerUsedUp(const ZorvaWorld& world) {
    const auto& gift = world.refs.bank.FindByName("fixer_free");
    return gift.Has(BankInfo::limited) && !IsWithinLimit(gift, world);
}

bool IsToldByStory(const Entity<BankInfo>& offer, const ZorvaWorld& world) {
    const std::string& name = offer[BankInfo::ident].name;
    if (name == "car_pack") return world.tasks[carPartsTask].Has(Task::completed) && !world.tasks[secondCarTask].Has(Task::completed);
    if (name == "fixer_free") return ZorvaWorldExtensions::IsTutorTasksPhaseCompleted(world);
    if (name == "fixer") return ZorvaWorldExtensions::IsTutorTasksPhaseCompleted(world) && IsFreeFixerUsedUp(world);
    return true;
}

}  // namespace

bool IsCategory(const Entity<BankInfo>& record) { return record.Has(BankInfo::folder, BankInfo::cat); }

bool IsPosition(const Entity<BankInfo>& record) {
    return (record.Has(BankInfo::product) || record.Has(BankInfo::dailyGift)) && record.Has(BankInfo::order, BankInfo::cat);
}

uint32_t GetBuyCounter(const ZorvaWorld& world, const Entity<BankInfo>& offer) { return world.bank[offer.Id()][Bank::counter].val; }

void CountPurchase(ZorvaWorld& world, const Entity<BankInfo>& offer) {
    const auto count = [&](const Entity<BankInfo>& bought) {
        auto counter = world.bank.Ensure(bought.Id()).Edit(Bank::counter);
        if (counter->val < 255) ++counter->val;
    };
    if (!offer.Has(BankInfo::limited)) return;
    if (!offer.Has(BankInfo::deposit)) return count(offer);
    for (const auto& [deposit, isDeposit] : world.refs.bank.With(BankInfo::deposit)) count(deposit);
}

bool CanBuyPosition(const Entity<BankInfo>& offer, const ZorvaWorld& world) {
    return IsWithinLimit(offer, world) && IsShowedByAb(offer, world) && IsToldByStory(offer, world);
}

CanBuyOfferResult CanBuy(const Entity<BankInfo>& offer, const ZorvaWorld& world) {
    const BankPriceData price = GetPriceData(offer, world);
    const bool isFree = price.isForFree && IsPosition(offer) && !offer.Has(BankInfo::advertisment);
    if (!offer.Has(BankInfo::product) || !(price.isForCoins || isFree)) return CanBuyOfferResult::NotOk;
    if (!IsWithinLimit(offer, world)) return CanBuyOfferResult::SoldOut;
    if (!CanBuyPosition(offer, world)) return CanBuyOfferResult::NotOk;
    return UserExtensions::CanPay(world.me(), {.coins = price.actPrice}) ? CanBuyOfferResult::Ok : CanBuyOfferResult::NoMoney;
}

BankBadge GetBadgeType(const Entity<BankInfo>& record, const ZorvaWorld& world) {
    if (record.Has(BankInfo::dailyGift)) return IsGiftDue(record, world) ? BankBadge::Free : BankBadge::None;
    if (!IsCategory(record) && !record.Has(BankInfo::x10)) {
        if (!IsPosition(record) || !CanBuyPosition(record, world)) return BankBadge::None;
        if (IsFree(record)) return BankBadge::Free;
    }
    if (record.Has(BankInfo::limited)) return BankBadge::Limited;
    return IsSale(record, world) ? BankBadge::Sale : record[BankInfo::badge].val;
}

}  // namespace Zorva::BankExtensions
