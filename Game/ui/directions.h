#pragma once
#include <optional>

#include "Game/names.h"

namespace Game {

/// Degrees from the y axis towards the x axis, from 0 to 360.
float Angle(Vec2 direction);

/// Where a line that starts within a box leaves it; nothing if it ends there, too. Maps put a pointer to what is out of sight on that
/// place.
std::optional<Vec2> LineRectIntersection(Vec2 from, Vec2 to, const Rect& box);

}  // namespace Game
