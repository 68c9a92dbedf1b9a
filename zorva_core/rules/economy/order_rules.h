#pragma once
#include "zorva_core/world/pools.h"
#include "zorva_core/world/world.h"

/// What the player gets for an order.
namespace Zorva::OrderExtensions {

/// Hands out the product of a bank offer: items go to the inbox, money to the player. The order, if there is one, notes what
/// came of it. Returns what was given.
StackPool ApplyBankScript(ZorvaWorld& world, const Entity<BankInfo>& offer, Entity<Order>* order = nullptr);

}  // namespace Zorva::OrderExtensions
