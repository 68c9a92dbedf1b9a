#pragma once
#include <optional>
#include "zorva_core/items/inventory.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/world/world.h"

/// What an inventory holds and what fits into it. `{me, User::inventory}` is an inventory to ask about.
namespace Zorva::InventoryExtensions {

/// Slots are filled only below this index. In the player's own inventory there can be more: they stay from a bonus that has run
/// out, with what is in them, until they are emptied.
size_t GetActiveCount(const ZorvaWorld& world, const BagView& bag);
bool IsActive(const ZorvaWorld& world, const InventorySlot& slot);

/// Whether nothing lies in the slots from begin to end, both included; an end of 0 means everywhere.
bool IsEmpty(const Inventory& inventory, size_t begin = 0, size_t end = 0);
uint32_t GetItemCount(const Inventory& inventory, uint32_t itemId);
/// Whether all that a recipe needs is there.
bool HasStacks(const Inventory& inventory, const Stacks& recipe);

/// A stack of the item that has room for so many, else the first empty slot, be it active or not.
std::optional<size_t> FindRoom(const BagView& bag, uint32_t itemId, uint32_t count, uint32_t limit);
std::optional<size_t> FindEmptySlot(const ZorvaWorld& world, const BagView& bag);
/// A slot with room for so many: a stack of the same item, else an empty one.
std::optional<size_t> FindSlotForStack(const ZorvaWorld& world, const BagView& bag, uint32_t itemId, uint32_t count = 1);
/// Adds to such a slot. A large stack takes both in turn until nothing is left.
InventoryStack AppendUncheckedAndReturnRest(const ZorvaWorld& world, Bag bag, size_t slot, const InventoryStack& stack);

/// Whether so many fit, on stacks of the same item and into empty slots.
bool CanAcceptStackCount(const ZorvaWorld& world, const BagView& bag, uint32_t itemId, uint32_t count = 1);
/// Whether at least one item of the source fits.
bool CanAcceptAnyOfStack(const ZorvaWorld& world, const BagView& bag, const Inventory& source);
/// Whether so many stacks get an empty slot each.
bool CanAcceptStacks(const ZorvaWorld& world, const BagView& bag, size_t count);

/// Takes what is there when there are fewer.
void RemoveItemCount(Bag bag, uint32_t itemId, uint32_t count, SlotRunOrder order);
void RemoveAllItems(Bag bag, uint32_t itemId);
void Clear(Bag bag);
/// Gives it so many slots. Those that are too many stay until they are empty.
void Resize(Bag bag, size_t size);

}  // namespace Zorva::InventoryExtensions
