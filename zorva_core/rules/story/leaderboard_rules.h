#pragma once
#include <array>
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

/// Contests among all players.
namespace Zorva::LeaderboardExtensions {

/// The contest of this week if the player can still win something there, else the last one that is over; 0 before the first.
uint32_t GetLastVisibleWeekId(const ZorvaWorld& world);
/// That one, and those of the weeks before it: the newest comes last. Where there are fewer, the first are 0.
std::array<uint32_t, 6> GetVisibleLeaderboards(const ZorvaWorld& world);

/// Joins one that has not begun for the player. It takes some experience.
void Participate(ZorvaWorld& world, const Input::Participate& command);

}  // namespace Zorva::LeaderboardExtensions
