#pragma once
#include "velmora/ecs/space.h"
#include "zorva_core/items/inventory_stack.h"
#include "zorva_core/spaces/spaces.h"

/// What was given to the player and waits to be taken.
namespace Zorva::InboxExtensions {

/// Everything that is given outside a fight comes through here.
Entity<Inbox>& Add(Space<Inbox>& inbox, const InventoryStack& stack);

}  // namespace Zorva::InboxExtensions
