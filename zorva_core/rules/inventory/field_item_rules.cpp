/*
 * Moves stacks between inventories and tells what a field entity holds and whether it can be
 * emptied or filled in one go. The movers turn an inclusive slot range into one without its end
 * and share one helper that does the adding. It reports how many are left, and the movers write
 * that back to the source, so the total stays the same.
 */
#include "zorva_core/rules/inventory/field_item_rules.h"
#include <algorithm>
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::FieldExtensions {
namespace {

/// Slot indices without the end.
struct Slots {
    size_t begin, end;
};

// From 0 to 0 means all, so slot 0 alone is asked for as -1 to 0, which gives begin 0 and end 1.
// The end is worked out in 64 bits because last + 1 would overflow at the largest int32_t. A begin
// at or past the end gives no slots.
Slots Resolve(SlotRange range, size_t size) {
    if (range.first == 0 && range.last == 0) return {0, size};
    return {size_t(std::max(range.first, 0)), std::min(size, size_t(std::max(range.last + int64_t{1}, int64_t{0})))};
}

constexpr size_t nowhere = ~size_t{0};

/// Adds a stack to others of its item, then to empty slots, but not to the one from which it comes. Returns how many are left.
uint32_t Fill(const Bag& bag, Slots slots, const Entity<ItemInfo>& item, const InventoryStack& stack, size_t source = nowhere) {
    const auto* stackable = item.Get(ItemInfo::stackable);
    uint32_t left = stack.count;
    if (stackable)
        for (size_t i = slots.begin; i < slots.end && left > 0; ++i) {
            const InventoryStack& there = bag[i];
            // Full and overfull stacks are skipped, which also keeps the subtraction below from
            // wrapping.
            if (there.IsEmpty() || there.itemId != stack.itemId || there.count >= stackable->limit || i == source) continue;
            const uint32_t added = std::min(left, stackable->limit - there.count);
            bag.Set(i, there.IncCount(added));
            left -= added;
        }
    for (size_t i = slots.begin; i < slots.end && left > 0; ++i) {
        if (!bag[i].IsEmpty() || i == source) continue;
        // What does not stack goes into one slot whole, whatever its count.
        const uint32_t added = stackable ? std::min(left, stackable->limit) : left;
        bag.Set(i, stack.WithCount(added));
        left -= added;
    }
    return left;
}

bool IsBench(const Entity<Field>& entity, std::initializer_list<BenchType> types) {
    return entity.Has(Field::bench) && std::ranges::count(types, entity[Field::bench].type) > 0;
}

uint32_t MoveSlot(const ZorvaWorld& world, const Bag& from, size_t slot, const Bag& to, Slots target) {
    const InventoryStack stack = from[slot];
    const auto& item = world.refs.ItemOf(stack);
    if (stack.IsEmpty() || !item) return 0;
    // Only the target is cut to its active slots; what lies in inactive slots of the source can
    // still be taken out.
    target.end = std::min(target.end, InventoryExtensions::GetActiveCount(world, to));
    const uint32_t left = Fill(to, target, item, stack, from == to ? slot : nowhere);
    if (left != stack.count) from.Set(slot, stack.WithCount(left));
    return stack.count - left;
}

}  // namespace

uint32_t MoveItems(ZorvaWorld& world, const InventorySlot& from, const Bag& to, SlotRange toSlots) {
    return MoveSlot(world, Bag(world, from.Container()), from.Index(), to, Resolve(toSlots, to.Size()));
}

uint32_t MoveAllItems(const ZorvaWorld& world, Bag from, Bag to, SlotRange fromSlots, SlotRange toSlots) {
    if (from == to) return 0;
    const Slots source = Resolve(fromSlots, from.Size()), target = Resolve(toSlots, to.Size());
    uint32_t moved = 0;
    // Each slot sees what the ones before it have filled. With a limit of 100, moving 100 and then
    // 80 into a stack of 70 and an empty slot gives 100 and 70, then 100 and 100, and 50 stay
    // behind.
    for (size_t i = source.begin; i < source.end; ++i) moved += MoveSlot(world, from, i, to, target);
    return moved;
}

void UncheckedAddStack(const ZorvaWorld& world, Bag bag, const InventoryStack& stack) {
    if (const auto& item = world.refs.ItemOf(stack)) Fill(bag, {0, bag.Size()}, item, stack);
}

void SetEquipmentItem(Entity<Field>& entity, size_t slot, const InventoryStack& stack) {
    const Bag equipment = entity.Edit(Field::equipment);
    if (equipment.Size() <= slot) equipment.SetSize(slot + 1);
    equipment.Set(slot, stack);
}

uint32_t GetItemCount(const Entity<Field>& entity, uint32_t itemId) {
    return InventoryExtensions::GetItemCount(entity[Field::inventory], itemId) +
           InventoryExtensions::GetItemCount(entity[Field::equipment], itemId);
}

bool IsAvailableForTakeAll(const Entity<Field>& entity) {
    using enum BenchType;
    const bool isChest = entity.Has(Field::chest) || entity[Field::interactable].interaction == Interaction::Chest;
    // The lock counts for chests alone: a bench of these types passes even with the locked
    // component.
    return (isChest && !entity.Has(Field::locked)) || IsBench(entity, {Locker, Recycler, Vault, Fridge});
}

bool IsAvailableForPutAll(const Entity<Field>& entity) {
    using enum BenchType;
    // The Chest interaction without the chest component is not enough here, and a recycler can be
    // emptied but not filled.
    return (entity.Has(Field::chest) && !entity.Has(Field::locked)) || IsBench(entity, {Locker, Vault, Fridge});
}

}  // namespace Zorva::FieldExtensions
