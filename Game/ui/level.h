#pragma once
#include "Game/names.h"
#include "zorva_core/world/world.h"

namespace Game {

/// How far the player is on the way to his next level. There is none after the last one.
struct LevelProgress {
    uint32_t level = 0;
    uint32_t done = 0, all = 0;  // experience within the level
    bool hasNext() const { return all > 0; }
};
/// With that much of his experience taken away.
LevelProgress GetLevelProgress(const ZorvaWorld& world, uint32_t lost = 0);

/// The player's level, and how far it is to the next one.
void DrawLevel(Ui& ui, const ZorvaWorld& world);

}  // namespace Game
