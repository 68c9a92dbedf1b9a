#pragma once
#include "zorva_core/spaces/common.h"
#include "zorva_core/world/world.h"

/// What the player has bought the right to: passes, tier by tier, and vouchers, for a time.
namespace Zorva::UserExtensions {

/// Tier 0 needs no pass.
bool HasTier(const Pass& pass, uint32_t tier);

/// Ends the player's voucher and the sales that came with it.
void RemoveVoucher(ZorvaWorld& world);

}  // namespace Zorva::UserExtensions
