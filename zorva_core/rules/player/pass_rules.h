#pragma once
#include "zorva_core/spaces/common.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/world.h"

/// What the player has bought the right to: passes, tier by tier, and vouchers, for a time.
namespace Zorva::UserExtensions {

/// Tier 0 needs no pass. There are eight more.
bool HasTier(const Pass& pass, uint32_t tier);
void SetTier(Pass& pass, uint32_t tier);
uint32_t GetMaxTier(const Pass& pass);

/// Whether the player has what this item would give him.
bool HasPass(const Entity<User>& me, const ItemInfo::Pass& pass);
void TryUsePass(Entity<User>& me, const ItemInfo::Pass& pass);
/// The pass for a shop of that kind; null without one, and for shops that need none.
const Pass* GetShopPass(const Entity<User>& me, ShopKind kind);

/// Gives the player the voucher that is in this item, and its sales at the bank.
void SetVoucher(ZorvaWorld& world, const Entity<ItemInfo>& item, uint32_t orderId);
/// The same with the voucher that this script picks. Returns its item, or nobody when it picks none.
const Entity<ItemInfo>& RollVoucher(ZorvaWorld& world, std::string_view script, uint32_t orderId = 0);
/// Ends the player's voucher and the sales that came with it.
void RemoveVoucher(ZorvaWorld& world);

}  // namespace Zorva::UserExtensions
