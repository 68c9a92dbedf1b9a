#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// What the player eats, drinks, takes, reads or redeems.
namespace Zorva::UserExtensions {

/// Whether what lies in the slot can be used now, and if not, the first reason against it.
CanConsumeResult CanConsume(const ZorvaWorld& world, const InventorySlot& slot);
/// Uses one of what lies there up. It does everything that its design tells, even if some of it comes to nothing.
void Consume(Arena& field, const Input::ConsumeItem& command);

}  // namespace Zorva::UserExtensions
