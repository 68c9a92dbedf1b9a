#pragma once
#include "zorva_core/world/world.h"

/// Experience and levels.
namespace Zorva::UserExtensions {

/// Food can raise what is earned. The level follows later in the tick.
void AddXp(ZorvaWorld& world, uint32_t xp);
/// What a death costs: a quarter of the way to the next level, but never the level itself.
uint32_t GetXpPenalty(const ZorvaWorld& world);
/// Takes the player as many levels up as his experience is worth. A new level cleans and heals him.
void LevelUp(ZorvaWorld& world);

}  // namespace Zorva::UserExtensions
