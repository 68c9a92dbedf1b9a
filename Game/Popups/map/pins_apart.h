#pragma once
#include <span>

#include "Game/names.h"

namespace Game {

struct PinOnMap {
    uint32_t id;
    Vec2 at;    // its foot, on the screen
    Vec2 half;  // of its size, with some air
    float sight = 1;
};

/// Pins and names that would lie upon each other move aside, both by as much. Whoever pulls the map sees them glide, since the same places
/// always give the same.
void KeepApart(std::span<PinOnMap> pins);

}  // namespace Game
