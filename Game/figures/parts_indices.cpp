#include "Game/figures/parts_indices.h"

#include <algorithm>
#include <cstdlib>
#include <tuple>

#include "zorva_core/spaces/item_info.h"

namespace Game {
namespace {

/// Of nothing where a slot is empty.
const Entity<ItemInfo>& ItemOf(const InventoryStack& stack, const Space<ItemInfo>& items) {
    return items[stack.IsEmpty() ? 0 : uint32_t(std::abs(int{stack.itemId}))];
}

}  // namespace

PartsIndices PartsIndices::Build(const Inventory& equipment, const Zorva::Look& look, const Space<ItemInfo>& items) {
    PartsIndices parts{.head = {look.face, look.skinColor},
                       .hair = {look.hair, look.hairColor},
                       .makeUp = {look.makeUp, look.makeUpColor},
                       .beard = {look.beard, look.hairColor}};
    for (size_t slot = firstDressSlot; slot <= lastDressSlot; ++slot) {
        const InventoryStack& stack = equipment[slot];
        if (stack.IsEmpty()) continue;
        parts.bodyparts[slot] = uint8_t(std::min(ItemOf(stack, items)[ItemInfo::dress].mesh, 255u));
        parts.bodypartColors[slot] = stack.color;
    }
    parts.HidePartsByEquipment(equipment, items);
    return parts;
}

void PartsIndices::HidePartsByEquipment(const Inventory& equipment, const Space<ItemInfo>& items, const InventoryStack& previewed) {
    const auto* dress = ItemOf(previewed, items).Get(ItemInfo::dress);
    for (size_t slot = firstDressSlot; slot <= lastDressSlot; ++slot) {
        const Entity<ItemInfo>& item = ItemOf(dress && size_t(dress->part) == slot ? previewed : equipment[slot], items);
        isBeardHidden |= item.Has(ItemInfo::beardHidden);
        isHairHidden |= item.Has(ItemInfo::hairHidden);
    }
}

bool PartsIndices::operator==(const PartsIndices& other) const {
    const auto seen = [](const PartsIndices& p) { return std::tie(p.head, p.hair, p.makeUp, p.beard, p.bodyparts, p.bodypartColors); };
    return seen(*this) == seen(other);
}

}  // namespace Game
