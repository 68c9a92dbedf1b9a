#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/world/world.h"

/// Machines that sell what chance picks.
namespace Zorva::VendingExtensions {

/// The bank's daily gifts come from a machine too, with slots of its own.
inline constexpr uint32_t BankVendingTier = 100;

/// Stocks a machine of that tier. Each rate of goods has its slots; where the design has too few of them, slots stay as they are.
void RollVending(ZorvaWorld& world, Bag slots, uint32_t tier);

}  // namespace Zorva::VendingExtensions
