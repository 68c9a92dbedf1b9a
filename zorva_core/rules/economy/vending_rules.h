#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/world/arena.h"

/// Machines that sell what chance picks.
namespace Zorva::VendingExtensions {

/// The bank's daily gifts come from a machine too, with slots of its own.
inline constexpr uint32_t BankVendingTier = 100;

/// Stocks a machine of that tier. Each rate of goods has its slots; where the design has too few of them, slots stay as they are.
void RollVending(ZorvaWorld& world, Bag slots, uint32_t tier);

/// The rate of the goods in a slot of the bank's machine, 1 being the most common; -1 where there is no such slot.
int GetBankVendingRateForSlotIndex(size_t slot);

/// In creds: each use of a machine costs more than the last.
uint32_t GetVendPrice(const Entity<Field>& machine);
/// Whether it would give something to who can pay: it sells three times at most, and only into an empty tray.
bool CanVend(const Entity<Field>& machine);
/// Drops one of its goods into the tray, and tells which.
InventoryStack Vend(ZorvaWorld& world, Entity<Field>& machine);

}  // namespace Zorva::VendingExtensions
