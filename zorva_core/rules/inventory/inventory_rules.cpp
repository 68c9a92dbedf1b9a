/*
 * Answers what an inventory holds and what fits into it, and adds and removes items. FindEmptySlot
 * and the CanAccept functions look only at active slots, while counting, removing and clearing go
 * through all of them, so what lies in inactive slots still counts and can be used up. To add a
 * stack, get a slot from FindSlotForStack, hand it to AppendUncheckedAndReturnRest and repeat with
 * the rest.
 */
#include "zorva_core/rules/inventory/inventory_rules.h"
#include <algorithm>
#include "velmora/errors.h"
#include "velmora/text.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::InventoryExtensions {
namespace {

bool Holds(const InventoryStack& stack, uint32_t itemId) { return !stack.IsEmpty() && uint32_t(stack.itemId) == itemId; }

}  // namespace

size_t GetActiveCount(const ZorvaWorld& world, const BagView& bag) {
    // The bag can have fewer slots than the player is entitled to, so the smaller number is taken.
    return bag.Is(User::inventory) ? std::min<size_t>(bag.Size(), UserExtensions::GetActiveInventorySlotsCount(world)) : bag.Size();
}

bool IsActive(const ZorvaWorld& world, const InventorySlot& slot) { return slot.Index() < GetActiveCount(world, slot.Container()); }

bool IsEmpty(const Inventory& inventory, size_t begin, size_t end) {
    const size_t last = end == 0 ? inventory.Size() : std::min(end, inventory.Size());
    for (size_t i = end == 0 ? 0 : begin; i <= last; ++i)
        if (!inventory[i].IsEmpty()) return false;
    return true;
}

uint32_t GetItemCount(const Inventory& inventory, uint32_t itemId) {
    uint32_t count = 0;
    for (const auto& slot : inventory.slots)
        if (Holds(slot.stack, itemId)) count += slot.stack.count;
    return count;
}

bool HasStacks(const Inventory& inventory, const Stacks& recipe) {
    // A recipe without parts is met by any inventory.
    return std::ranges::all_of(recipe,
                               [&](const InventoryStack& part) { return GetItemCount(inventory, uint32_t(part.itemId)) >= part.count; });
}

std::optional<size_t> FindRoom(const BagView& bag, uint32_t itemId, uint32_t count, uint32_t limit) {
    std::optional<size_t> empty;
    for (size_t i = 0; i < bag.Size(); ++i) {
        // The sum is taken in 64 bits, because two 32-bit counts could wrap to a small number and
        // seem to fit.
        if (Holds(bag[i], itemId) && uint64_t{bag[i].count} + count <= limit) return i;
        // The first empty slot is only remembered and the search goes on, since a fitting stack
        // further back is preferred.
        if (!empty && bag[i].IsEmpty()) empty = i;
    }
    return empty;
}

std::optional<size_t> FindEmptySlot(const ZorvaWorld& world, const BagView& bag) {
    const size_t end = GetActiveCount(world, bag);
    for (size_t i = 0; i < end; ++i)
        if (bag[i].IsEmpty()) return i;
    return std::nullopt;
}

std::optional<size_t> FindSlotForStack(const ZorvaWorld& world, const BagView& bag, uint32_t itemId, uint32_t count) {
    const auto& item = world.refs.items[itemId];
    if (!item) return std::nullopt;
    const auto* stackable = item.Get(ItemInfo::stackable);
    // The two searches differ: FindRoom also gives slots that are not active, and the count plays
    // no part for what does not stack.
    return stackable ? FindRoom(bag, itemId, count, stackable->limit) : FindEmptySlot(world, bag);
}

InventoryStack AppendUncheckedAndReturnRest(const ZorvaWorld& world, Bag bag, size_t slot, const InventoryStack& stack) {
    const InventoryStack& there = bag[slot];
    if (there.IsEmpty()) {
        // An empty slot takes the stack as it is, without a look at the limit.
        bag.Set(slot, stack);
        return {};
    }
    const auto* stackable = world.refs.ItemOf(stack).Get(ItemInfo::stackable);
    if (!stackable) throw InvalidOperationError(Format("Item {0} not stackable", stack.itemId));
    // A stack above its limit has room 0 rather than a wrapped number. With a limit of 100, adding
    // 90 to 30 puts in 70 and returns 20.
    const uint32_t room = stackable->limit - std::min(there.count, stackable->limit), added = std::min(room, stack.count);
    bag.Set(slot, there.IncCount(added));
    return stack.DecCountUnchecked(added);
}

bool CanAcceptStackCount(const ZorvaWorld& world, const BagView& bag, uint32_t itemId, uint32_t count) {
    const auto* stackable = world.refs.items[itemId].Get(ItemInfo::stackable);
    const size_t end = GetActiveCount(world, bag);
    uint64_t room = 0;
    for (size_t i = 0; i < end; ++i) {
        if (bag[i].IsEmpty()) {
            if (!stackable) return true;  // one slot takes them all
            room += stackable->limit;
        } else if (stackable && Holds(bag[i], itemId)) {
            room += stackable->limit - std::min(bag[i].count, stackable->limit);
        }
        // A count of 0 is accepted at the first active slot, but a bag without active slots turns
        // it down.
        if (room >= count) return true;
    }
    return false;
}

bool CanAcceptAnyOfStack(const ZorvaWorld& world, const BagView& bag, const Inventory& source) {
    return std::ranges::any_of(source.slots, [&](const Inventory::Slot& slot) {
        return !slot.stack.IsEmpty() && CanAcceptStackCount(world, bag, uint32_t(slot.stack.itemId));
    });
}

bool CanAcceptStacks(const ZorvaWorld& world, const BagView& bag, size_t count) {
    size_t empty = 0;
    for (size_t i = 0; i < GetActiveCount(world, bag); ++i) empty += bag[i].IsEmpty();
    return empty >= count;
}

void RemoveItemCount(Bag bag, uint32_t itemId, uint32_t count, SlotRunOrder order) {
    for (size_t n = 0; n < bag.Size() && count > 0; ++n) {
        // Both directions share one loop: with 3 slots, n = 0 is slot 0 or slot 2.
        const size_t i = order == SlotRunOrder::FirstToLast ? n : bag.Size() - 1 - n;
        if (!Holds(bag[i], itemId)) continue;
        const uint32_t taken = std::min(bag[i].count, count);
        bag.Set(i, bag[i].DecCountUnchecked(taken));
        count -= taken;
    }
}

void RemoveAllItems(Bag bag, uint32_t itemId) {
    for (size_t i = 0; i < bag.Size(); ++i)
        if (Holds(bag[i], itemId)) bag.Clear(i);
}

void Clear(Bag bag) {
    for (size_t i = 0; i < bag.Size(); ++i) bag.Clear(i);
}

void Resize(Bag bag, size_t size) {
    // Shrinking is all or nothing: from 12 to 10 slots, an item in slot 11 keeps slot 10 as well.
    if (bag.Size() < size || (bag.Size() > size && IsEmpty(bag, size, bag.Size() - 1))) bag.SetSize(size);
}

}  // namespace Zorva::InventoryExtensions
