#include "Game/items/price_tag.h"

#include "Game/app/flow.h"
#include "Game/ui/notify_manager.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/player/money_rules.h"

namespace Game {
namespace {

/// Rounded down, after a nudge that keeps 25 from becoming 24. What never cost more has no sale.
int32_t SaleOf(const BankExtensions::BankPriceData& price) {
    if (price.oldPrice <= price.actPrice) return 0;
    return int32_t(double((1 - float(price.actPrice) / float(price.oldPrice)) * 100) + 0.01);
}

bool CanPay(const ZorvaWorld& world, const Price& price) { return price == Price{} || UserExtensions::CanPay(world.me(), price); }

}  // namespace

PriceDescription Describe(const Entity<BankInfo>& offer, const ZorvaWorld& world) {
    const auto price = BankExtensions::GetPriceData(offer, world);
    PriceDescription tag{.isPriceCoinsVisible = price.isForCoins,
                         .isPriceOldVisible = price.oldPrice != price.actPrice,
                         .isPriceFreeVisible = price.isForFree,
                         .priceCoins = price.actPrice,
                         .priceOld = price.oldPrice};
    if (BankExtensions::IsSale(offer, world)) tag.salePercent = SaleOf(price);
    return tag;
}

bool CanPayOrTell(ZorvaAppFlow& flow, const Price& price) {
    const ZorvaWorld& world = flow.core.world();
    if (CanPay(world, price)) return true;
    const Term why = !CanPay(world, {.coins = price.coins})   ? Tr("ui.message.low_coins")
                     : !CanPay(world, {.creds = price.creds}) ? Tr("ui.message.low_money")
                                                              : Tr("ui.message.low_tokens");
    flow.notify.Deny(why, {});
    return false;
}

PriceTag TagOf(const ZorvaWorld& world, const Price& price) {
    const bool canPay = CanPay(world, price);
    if (price.coins) return {int(price.coins), "ui_coin", canPay};
    if (price.creds) return {int(price.creds), "ui_gold", canPay};
    return {int(price.tokens), "ui_tops", canPay};
}

bool PriceButton(Ui& ui, ZorvaAppFlow& flow, Id id, const Label& text, const Price& price, Style style) {
    style.price = TagOf(flow.core.world(), price);
    return ui.Button(id, text, style) && CanPayOrTell(flow, price);
}

}  // namespace Game
