#include "zorva_core/rules/economy/bank_prices.h"

#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::BankExtensions {

bool IsFree(const Entity<BankInfo>& offer) { return !offer.Has(BankInfo::price) && !offer.Has(BankInfo::inApp); }

bool IsSale(const Entity<BankInfo>& offer, const ZorvaWorld& world) {
    return world.bank[offer.Id()][Bank::voucher].sale || offer.Has(BankInfo::fakePrice) || offer.Has(BankInfo::fakeInApp);
}

BankPriceData GetPriceData(const Entity<BankInfo>& offer, const ZorvaWorld& world) {
    BankPriceData data{.isForCoins = offer.Has(BankInfo::price), .isForReals = offer.Has(BankInfo::inApp), .isForFree = IsFree(offer)};
    const auto* voucher = world.bank[offer.Id()].Get(Bank::voucher);
    if (data.isForCoins) {
        const uint32_t price = offer[BankInfo::price].coins;
        const auto* fake = offer.Get(BankInfo::fakePrice);
        data.oldPrice = fake ? fake->coins : price;
        data.actPrice = price;
        if (voucher) data.actPrice = uint32_t(std::max(0.f, float(Fixed(price) - Fixed(price) * Fixed::FromPercent(voucher->sale))));
        data.isVoucher = voucher;
    }
    if (data.isForReals) {
        const std::string& name = offer[BankInfo::ident].name;
        const auto* fake = offer.Get(BankInfo::fakeInApp);
        data.oldInApp = fake ? fake->id : name;
        data.actInApp = name;
        if (!voucher) return data;
        const std::string onSale = name + ".sale_" + std::to_string(voucher->sale);
        if (!world.refs.bank.FindByName(onSale)) return data;
        data.actInApp = onSale;
        data.isVoucher = true;
    }
    return data;
}

}  // namespace Zorva::BankExtensions
