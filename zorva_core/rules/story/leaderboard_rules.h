#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

/// Contests among all players.
namespace Zorva::LeaderboardExtensions {

/// Joins one that has not begun for the player. It takes some experience.
void Participate(ZorvaWorld& world, const Input::Participate& command);

}  // namespace Zorva::LeaderboardExtensions
