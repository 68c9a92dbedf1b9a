#pragma once
#include "Game/names.h"
#include "zorva_core/world/world.h"

/// How much there is that the player has not seen yet, for the badges of buttons, tabs and cards: `.badge = CountNewTasks(world)`. A badge
/// of 0 does not show.
namespace Game {

enum class TaskCounterGroup { All, Active, Mission };

/// Gifts in the inbox. What has run out is left out.
uint32_t CountNewGifts(const ZorvaWorld& world);
/// Only those of which the player is told.
uint32_t CountNewTasks(const ZorvaWorld& world, TaskCounterGroup group = TaskCounterGroup::All);
/// Pages that were found, of one tome or of all of them (0).
uint32_t CountNewPages(const ZorvaWorld& world, uint32_t tome = 0);

/// Something in the bank costs nothing now.
bool IsAnythingFree(const ZorvaWorld& world);

}  // namespace Game
