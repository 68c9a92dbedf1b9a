#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/world/world.h"

/// What the player eats, drinks, takes, reads or redeems.
namespace Zorva::UserExtensions {

/// Whether what lies in the slot can be used now, and if not, the first reason against it.
CanConsumeResult CanConsume(const ZorvaWorld& world, const InventorySlot& slot);

}  // namespace Zorva::UserExtensions
