/*
 * Works out the wear from the item's durability when new and writes the reduced stack back into
 * its slot.
 */
#include "zorva_core/rules/inventory/durability_rules.h"
#include "zorva_core/spaces/item_info.h"

namespace Zorva::InventoryExtensions {

bool HasDurabilityPenalty(const ZorvaRefsWorld& refs, const InventoryStack& stack) { return !stack.IsEmpty() && refs.ItemOf(stack); }

uint32_t GetDurabilityPenalty(const ZorvaRefsWorld& refs, const InventoryStack& stack) {
    return refs.ItemOf(stack)[ItemInfo::durable].durability / 4;
}

uint16_t GetDurabilityWithPenalty(const ZorvaRefsWorld& refs, const InventoryStack& stack) {
    const uint32_t penalty = GetDurabilityPenalty(refs, stack);
    // Compared before subtracting, because unsigned numbers would wrap below zero: with 200 when
    // new the penalty is 50, so 60 becomes 10, and 50 or less becomes 0.
    return stack.durability > penalty ? uint16_t(stack.durability - penalty) : uint16_t{0};
}

void ApplyDurabilityPenalty(const ZorvaRefsWorld& refs, Bag bag, size_t slot) {
    bag.Set(slot, bag[slot].WithDurability(GetDurabilityWithPenalty(refs, bag[slot])));
}

}  // namespace Zorva::InventoryExtensions
