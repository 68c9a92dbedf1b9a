#pragma once
#include "zorva_core/spaces/enums.h"
#include "zorva_core/world/arena.h"

/// What agents fight with.
namespace Zorva::AttackExtensions {

/// The design of what the agent has in its hand, or of the hand itself. In battle a broken weapon is as good as none. Who has no
/// equipment has no weapon either, and the design need not be that of one.
const Entity<ItemInfo>& GetWeaponInfo(const Arena& field, const Entity<Field>& agent, WeaponGetContext context);

/// A new weapon, fully charged and in good repair, in a colour drawn by chance. Its damage is the usual one.
InventoryStack CreateWeaponStack(ZorvaWorld& world, uint32_t itemId);
InventoryStack CreateWeaponStack(ZorvaWorld& world, uint32_t itemId, uint16_t damage);

}  // namespace Zorva::AttackExtensions
