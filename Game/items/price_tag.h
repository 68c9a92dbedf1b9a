#pragma once
#include "Game/names.h"
#include "zorva_core/rules/economy/bank_prices.h"

namespace Game {

/// What the price of a bank offer looks like.
struct PriceDescription {
    bool isPriceCoinsVisible = false, isPriceOldVisible = false, isPriceFreeVisible = false;
    uint32_t priceCoins = 0, priceOld = 0;
    int32_t salePercent = 0;
    bool isSaleVisible = false;
    Label saleText() const { return isSaleVisible ? Label(FormatLabel("-{0}%", {salePercent})) : Label(); }
};
PriceDescription Describe(const Entity<BankInfo>& offer, const ZorvaWorld& world);

/// What costs nothing can always be paid.
bool CanPayCoins(const ZorvaWorld& world, uint32_t coins);
bool CanPayCreds(const ZorvaWorld& world, uint32_t creds);

}  // namespace Game
