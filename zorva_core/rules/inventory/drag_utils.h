#pragma once
#include <utility>
#include "zorva_core/items/inventory.h"
#include "zorva_core/world/world.h"

/// How commands name inventories and slots, and which slots the player may change.
namespace Zorva::DragUtils {

/// Raises for an inventory that commands cannot name.
InventoryCode GetInventoryCode(const BagView& inventory);
/// The field entity that has the inventory, or 0 for the player's own.
uint32_t GetTarget(const BagView& inventory);

/// A move names one field entity for both ends: the one it goes to, else the one it comes from.
uint32_t GetMoveTarget(const BagView& from, const BagView& to);
/// The codes of both ends in one byte.
uint8_t PackDragMode(const BagView& from, const BagView& to);
std::pair<InventoryCode, InventoryCode> UnpackDragMode(uint8_t mode);

/// What a command names, where the player is now. Inventories and slots that are not there are empty and ignore writes.
Bag DecodeInventory(ZorvaWorld& world, InventoryCode code, uint32_t targetId);
InventorySlot DecodeSlot(ZorvaWorld& world, InventoryCode code, uint32_t slotIndex, uint32_t targetId);

/// Whether the player, who is this agent, may change the slot now.
bool IsEditable(const Entity<Field>& player, const InventorySlot& slot);
bool IsWeaponBusy(const Entity<Field>& agent);
/// Whether it is a bench with room for items.
bool IsBenchEntity(const Entity<Field>& entity);

}  // namespace Zorva::DragUtils
