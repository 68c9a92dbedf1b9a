#pragma once
#include "velmora/value.h"
#include "zorva_core/world/world.h"

namespace Zorva::ZorvaWorldRewardsExtensions {

/// Gives the player the rewards that came with a save. One that makes no sense is logged and harms neither the others nor
/// the save.
void ApplyRewards(ZorvaWorld& world, const List& entries);

}  // namespace Zorva::ZorvaWorldRewardsExtensions
