#pragma once
#include "zorva_core/spaces/enums.h"
#include "zorva_core/world/world.h"

/// What perks give the player, and food beside them.
namespace Zorva::PerkExtensions {

/// The sum over the perks that are implanted, each at the level to which it was learned.
int32_t GetPassiveBonus(const ZorvaWorld& world, PerkBonusType bonus);
uint32_t GetFoodBonus(const Entity<User>& user, BonusType type);
/// Slots that the inventory has more for a while.
uint32_t GetLiftBonus(const Entity<User>& user);

}  // namespace Zorva::PerkExtensions
