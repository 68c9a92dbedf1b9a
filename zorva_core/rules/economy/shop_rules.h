#pragma once
#include <optional>
#include "velmora/fixed.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// Shops whose goods change: weapons, clothes, and what traders have. Each place on the counter has one offer, until it is sold.
namespace Zorva::ShopExtensions {

/// How many places a counter has. The additional ones have offers of their own.
struct SlotsCount {
    uint32_t regular = 0, additional = 0;
    uint32_t All() const { return regular + additional; }
};
SlotsCount GetSlotsCount(const Entity<Field>& shop);
/// What lies behind the counter, and is not always there.
bool IsShopSpecial(ShopKind kind);
/// The highest tier of the player's pass for such a shop; 0 without one.
uint32_t GetPassTier(const ZorvaWorld& world, ShopKind kind);

/// How long goods lie on such a counter. All counters change at whole multiples of it on the world's clock; 0: they never do.
uint32_t GetRestockPeriod(const ZorvaWorld& world, ShopKind kind);
/// Ticks until new goods come, and 0 if there is no period. None for who has no pass for the shop, since they never come for him.
std::optional<int64_t> GetTimeToRestock(const ZorvaWorld& world, ShopKind kind);

/// Puts new goods on the counter: what the player's pass allows, by weight, and nothing twice.
void RollShop(ZorvaWorld& world, Entity<Field>& shop);
/// Leaves the counter empty.
void ClearProducts(Entity<Field>& shop);

/// The colour in which a place shows its offer, and in which it is sold. It follows from the shop's seed; 0 before there is one.
uint16_t GetColor(const ZorvaWorld& world, const Entity<Field>& shop, size_t slot);
/// What the player gets when he buys from this place. Only its colour is known before.
InventoryStack RollProduct(ZorvaWorld& world, const Entity<Field>& shop, size_t slot);
/// A shop gets its seed with its goods; those that have none yet get it when the player comes.
void SeedShops(Arena& field);

/// Whether the player can have new goods put out, for money or for a video. Only pass holders are asked in.
bool CanRoll(const ZorvaWorld& world, const Entity<Field>& shop, bool byAds);
void Roll(Arena& field, const Input::Roll& command);

}  // namespace Zorva::ShopExtensions
