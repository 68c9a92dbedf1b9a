#include "Game/ui/directions.h"

namespace Game {
namespace {

/// How much of a line's way leads to the edge of an interval; more than 1 if it never gets there.
float PartToEdge(float from, float way, float low, float high) {
    if (way == 0) return 2;
    return ((way > 0 ? high : low) - from) / way;
}

}  // namespace

float Angle(Vec2 direction) {
    const float degrees = std::atan2(direction.x, direction.y) * 57.2957795f;
    return degrees < 0 ? degrees + 360 : degrees;
}

std::optional<Vec2> LineRectIntersection(Vec2 from, Vec2 to, const Rect& box) {
    const Vec2 way = to - from;
    const float part = std::min(PartToEdge(from.x, way.x, box.x, box.Right()), PartToEdge(from.y, way.y, box.y, box.Bottom()));
    return part >= 0 && part <= 1 ? std::optional(from + way * part) : std::nullopt;
}

}  // namespace Game
