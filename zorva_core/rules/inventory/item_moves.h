#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// How the player's things change their places: from slot to slot, from bag to chest, out of the car. A move that is not allowed
/// changes nothing; screens ask beforehand with the same functions.
namespace Zorva::ItemMoves {

/// Onto another slot: on top of the same item, else in exchange for what lies there.
bool CanDrag(const ZorvaWorld& world, const InventorySlot& from, const InventorySlot& to);
void Drag(ZorvaWorld& world, const Input::DragItem& command);

/// Into another inventory, wherever there is room.
bool CanMove(const ZorvaWorld& world, const InventorySlot& from, const BagView& to);
void Move(ZorvaWorld& world, const Input::MoveItem& command);

/// Shares a stack out between two slots of an inventory.
bool CanSplit(const ZorvaWorld& world, const InventorySlot& from, const InventorySlot& to);
void Split(ZorvaWorld& world, const Input::SplitItem& command);

/// Throws a stack away for good. `UserExtensions::CanDrop` tells whether the player may yet.
void Drop(ZorvaWorld& world, const Input::DropItem& command);

/// Empties a chest or bench next to the player into his bag, or his bag into it.
bool CanTakeAll(const Arena& field, const Entity<Field>& source);
void TakeAll(Arena& field, const Input::TakeAll& command);
bool CanPutAll(const Arena& field, const Entity<Field>& target);
void PutAll(Arena& field, const Input::PutAll& command);

/// The car need not be as near, and not near at all once the player has left the field.
bool CanTakeAllFromCar(const ZorvaWorld& world, const Entity<Field>& car);
void TakeAllFromCar(ZorvaWorld& world, const Input::CarTakeAll& command);

}  // namespace Zorva::ItemMoves
