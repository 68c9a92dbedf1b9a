#pragma once
#include <functional>

#include "Game/names.h"
#include "zorva_core/world/arena.h"

namespace Game {

/// What stands in the way on the ground of the scene.
struct Footprint {
    Platform::Vec2 middle, half;  // x and z
    NavGridMask mask;
    bool isRound;
};
inline Footprint FootprintOf(const Zorva::Placement& placement, const Zorva::Obstacle& obstacle) {
    const float angle = float(placement.r) * 0.0174533f, c = std::fabs(std::cos(angle)), s = std::fabs(std::sin(angle)),
                x = float(obstacle.rx), y = float(obstacle.ry);
    return {{float(placement.x), float(placement.y)},
            {x * c + y * s, x * s + y * c},
            obstacle.mask,
            obstacle.shape == FixedArea::Shape::Circle};
}

/// Those of the field's design that never move.
void EachObstacle(const Zorva::Arena& field, const std::function<void(const Footprint&)>& action);
/// What rooms end at: walls, and doors whether they are open or not.
void EachWall(const Zorva::Arena& field, const std::function<void(Platform::Vec2 middle, Platform::Vec2 half)>& action);

/// The ground that the two leaves of a door close.
constexpr float doorWidth = 2, doorDepth = 0.5f;
constexpr uint32_t officeDoor = 411;  // its model

}  // namespace Game
