#include "zorva_core/world/inventory_stack_extensions.h"
#include <algorithm>
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/shop_info.h"

namespace Zorva::InventoryStackExtensions {

uint32_t Roll(IQXRandom& random, uint32_t min, uint32_t med, uint32_t max) {
    const auto rank = uint32_t(random.Sample()) % 10000;
    const auto bias = uint32_t(random.Sample());
    const auto share = [](uint32_t range, uint32_t part, uint32_t whole) { return uint32_t(uint64_t{range} * part / whole); };
    if (rank < 9000) return min + share(med - min, std::min(rank, bias % 13500), 9000);
    return med + share(max - med + 1, std::min(rank - 9000, bias % 1050), 1000);
}

InventoryStack RollStack(const Entity<ItemInfo>& item, const PaintRoller& paintRoller, IQXRandom& random) {
    return RollStack(item, Entity<ShopInfo>::Nobody(), paintRoller, random, random);
}

InventoryStack RollStack(const Entity<ItemInfo>& item, const Entity<ShopInfo>& offer, const PaintRoller& paintRoller, IQXRandom& random,
                         IQXRandom& colorRandom) {
    const auto roll = [&](const ::Zorva::Roll* offered, const ::Zorva::Roll* own) {
        const auto* range = offered ? offered : own;
        return range ? uint16_t(Roll(random, range->min, range->med, range->max)) : uint16_t{0};
    };
    InventoryStack stack{.itemId = int16_t(item.Id()), .count = 1};
    if (const auto* goods = offer.Get(ShopInfo::item)) stack.count = uint16_t(goods->count);
    stack.armor = roll(offer.Get(ShopInfo::armor), item.Get(ItemInfo::armor));
    stack.charge = uint16_t(item[ItemInfo::charge].capacity);
    stack.damage = roll(offer.Get(ShopInfo::damage), item.Get(ItemInfo::damage));
    stack.durability = uint16_t(item[ItemInfo::durable].durability);
    stack.color = paintRoller.RollColor(colorRandom, item, offer[ShopInfo::colorGroup].val);
    return stack;
}

InventoryStack ToInventoryStack(InventoryStack stack, const Space<ItemInfo>& items) {
    const auto& item = items[uint32_t(stack.itemId)];  // there is none under a negative id
    if (stack.IsEmpty() || !item) return {};
    if (!stack.charge) stack.charge = uint16_t(item[ItemInfo::charge].capacity);
    if (!stack.durability) stack.durability = uint16_t(item[ItemInfo::durable].durability);
    return stack;
}

}  // namespace Zorva::InventoryStackExtensions
