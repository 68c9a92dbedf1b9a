#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/world/refs_world.h"

/// What wears a thing down at once: it loses a quarter of the durability that it had when new.
namespace Zorva::InventoryExtensions {

bool HasDurabilityPenalty(const ZorvaRefsWorld& refs, const InventoryStack& stack);
uint32_t GetDurabilityPenalty(const ZorvaRefsWorld& refs, const InventoryStack& stack);
/// The durability that is left.
uint16_t GetDurabilityWithPenalty(const ZorvaRefsWorld& refs, const InventoryStack& stack);
void ApplyDurabilityPenalty(const ZorvaRefsWorld& refs, Bag bag, size_t slot);

}  // namespace Zorva::InventoryExtensions
