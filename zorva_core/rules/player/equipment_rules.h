#pragma once
#include "zorva_core/spaces/enums.h"
#include "zorva_core/world/world.h"

/// What the player's clothes do for him, unless they are worn out, and his perks for his weapons.
namespace Zorva::UserExtensions {

/// How much sooner a weapon is loaded, in percent.
uint32_t GetReloadBonus(const ZorvaWorld& world);
/// How much faster the boots make him.
uint32_t GetBootsSpeed(const ZorvaWorld& world);
/// How much harder he hits with such a weapon, in percent.
int32_t GetPerkBonusForWeaponStyle(const ZorvaWorld& world, WeaponStyle style);

}  // namespace Zorva::UserExtensions
