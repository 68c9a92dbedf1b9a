#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/world/world.h"

/// Items of what stands in a field, and how they change hands.
namespace Zorva::FieldExtensions {

/// A part of an inventory, both ends included; from 0 to 0 is all of it.
struct SlotRange {
    int32_t first = 0;
    int32_t last = 0;
};

/// Fills up stacks first, then empty slots. What does not fit stays where it was. Returns how many items moved.
uint32_t MoveItems(ZorvaWorld& world, const InventorySlot& from, const Bag& to, SlotRange toSlots = {});
/// The same with one slot after the other.
uint32_t MoveAllItems(const ZorvaWorld& world, Bag from, Bag to, SlotRange fromSlots = {}, SlotRange toSlots = {});
/// Adds a stack in the same way, but also into slots that are not active. What does not fit is lost: test for room first.
void UncheckedAddStack(const ZorvaWorld& world, Bag bag, const InventoryStack& stack);

/// Puts a stack into the equipment, which grows to have the slot.
void SetEquipmentItem(Entity<Field>& entity, size_t slot, const InventoryStack& stack);
/// How many the entity has, in its inventory and its equipment.
uint32_t GetItemCount(const Entity<Field>& entity, uint32_t itemId);

/// Whether everything can be taken out of it, or put into it, at once.
bool IsAvailableForTakeAll(const Entity<Field>& entity);
bool IsAvailableForPutAll(const Entity<Field>& entity);

}  // namespace Zorva::FieldExtensions
