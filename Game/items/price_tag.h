#pragma once
#include "Game/names.h"
#include "zorva_core/rules/economy/bank_prices.h"

namespace Game {

struct ZorvaAppFlow;

/// What the price of a bank offer looks like.
struct PriceDescription {
    bool isPriceCoinsVisible = false, isPriceOldVisible = false, isPriceFreeVisible = false;
    uint32_t priceCoins = 0, priceOld = 0;
    int32_t salePercent = 0;
};
PriceDescription Describe(const Entity<BankInfo>& offer, const ZorvaWorld& world);

/// Who cannot pay is told what he lacks, on the button that he pressed. What costs nothing can always be paid.
///
///     if (!CanPayOrTell(flow, {.coins = price})) return;
[[nodiscard]] bool CanPayOrTell(ZorvaAppFlow& flow, const Price& price);
/// A button that shows what it costs, in coins, else in creds or tokens. True if it was pressed and the player can pay; the page then asks
/// the rule and sends the command. With a rule that knows the price itself, `RuleButton` and `TagOf` do the same.
[[nodiscard]] bool PriceButton(Ui& ui, ZorvaAppFlow& flow, Id id, const Label& text, const Price& price, Style style = {});
[[nodiscard]] inline bool PriceButton(Ui& ui, ZorvaAppFlow& flow, const Term& term, const Price& price, const Style& style = {}) {
    return PriceButton(ui, flow, term.name, term, price, style);
}
PriceTag TagOf(const ZorvaWorld& world, const Price& price);

}  // namespace Game
