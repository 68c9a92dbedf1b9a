#pragma once
#include "velmora/ecs/entity.h"
#include "velmora/random/random.h"
#include "zorva_core/items/inventory_stack.h"
#include "zorva_core/spaces/spaces.h"
#include "zorva_core/world/paint_roller.h"

/// Stacks of new items, as the design data describes them.
namespace Zorva::InventoryStackExtensions {

/// A value from min to max: nine times in ten below med, leaning toward min. Two draws.
uint32_t Roll(IQXRandom& random, uint32_t min, uint32_t med, uint32_t max);

/// A new stack of one item. The order of draws is armor, damage, colour.
InventoryStack RollStack(const Entity<ItemInfo>& item, const PaintRoller& paintRoller, IQXRandom& random);
/// The same as a shop sells it: count, rolls and colour group of the offer come before the item's own.
InventoryStack RollStack(const Entity<ItemInfo>& item, const Entity<ShopInfo>& offer, const PaintRoller& paintRoller, IQXRandom& random,
                         IQXRandom& colorRandom);

/// A stack as it may be handed out: empty when its item is unknown, and with the item's charge and durability where it names
/// none of its own.
InventoryStack ToInventoryStack(InventoryStack stack, const Space<ItemInfo>& items);

}  // namespace Zorva::InventoryStackExtensions
