#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// Shortcuts for those who try the game out.
namespace Zorva::AdminRules {

/// Into the first free slot of the bag.
void GiveItem(ZorvaWorld& world, const Input::AdminGiveItem& command);
/// These ask no limit.
void DecreaseHealth(ZorvaWorld& world);
void DecreaseSatiety(ZorvaWorld& world);
/// Deals to all others who are near as much damage as they have health. Shields help as ever.
void KillAround(Arena& field);

}  // namespace Zorva::AdminRules
