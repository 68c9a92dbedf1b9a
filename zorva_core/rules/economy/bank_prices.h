#pragma once
#include <string>

#include "zorva_core/world/world.h"

/// What the bank asks for its offers, with the sale of the voucher that runs.
namespace Zorva::BankExtensions {

struct BankPriceData {
    uint32_t oldPrice = 0, actPrice = 0;  // in coins
    std::string oldInApp, actInApp;       // products of the store
    bool isForCoins = false, isForReals = false, isForFree = false;
    bool isVoucher = false;  // the running sale applies
};

bool IsFree(const Entity<BankInfo>& offer);
/// By a voucher, or by a higher price that it is said to have had.
bool IsSale(const Entity<BankInfo>& offer, const ZorvaWorld& world);
BankPriceData GetPriceData(const Entity<BankInfo>& offer, const ZorvaWorld& world);

}  // namespace Zorva::BankExtensions
