#pragma once
#include "velmora/ecs/space.h"
#include "zorva_core/items/inventory_stack.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/spaces.h"
#include "zorva_core/world/time_extensions.h"
#include "zorva_core/world/world.h"

/// What was given to the player and waits to be taken.
namespace Zorva::InboxExtensions {

/// So long most gifts wait for the player.
inline constexpr uint32_t InboxEntityLifetimeInTicks = TimeExtensions::InTicks(0, 0, 0, 30);

/// Everything that is given outside a fight comes through here.
Entity<Inbox>& Add(Space<Inbox>& inbox, const InventoryStack& stack);

/// Whether the player is not shown it any more.
bool IsExpired(const Entity<Inbox>& gift, Tick now);
/// How many gifts the player has not seen yet.
uint32_t GetNewInboxItemsCount(const Space<Inbox>& inbox);
/// The player has seen them all.
void Acknowledge(ZorvaWorld& world);

/// Puts as much into the player's bag as there is room for, but not more than one full stack.
void Take(ZorvaWorld& world, const Input::InboxTake& command);

/// What makes the bag larger can be used right here, for whom it would not fit into the bag.
bool CanConsumeInjector(const ZorvaWorld& world, const Entity<Inbox>& gift);
void ConsumeInjector(ZorvaWorld& world, const Input::InboxConsumeInjector& command);

}  // namespace Zorva::InboxExtensions
