/*
 * Walks by casting one ray and, if a wall stops it early, a second one along that wall.
 */
#include "velmora/navigation/nav_grid_extensions.h"
#include "velmora/geometry/float_math.h"

namespace Velmora::NavGridExtensions {
namespace {

template <class Point, class Number>
Point MoveAlong(const NavGrid& grid, Point src, Point dir, Number tolerance) {
    const auto length = dir.Magnitude();
    const auto first = grid.Raycast(src, src + dir, NavGridLayer::Walk);
    if (first.len >= length - tolerance) return first.pos;
    const Point wall = first.nrm.CwRotated();
    // The sign of the dot product chooses the way along the wall, so it does not matter to which
    // side the normal was turned.
    const auto slide = (length - first.len) * Point::Dot(wall, dir.Normalized());
    return grid.Raycast(first.pos, first.pos + wall * slide, NavGridLayer::Walk).pos;
}

}  // namespace

FixedPoint MoveAlong(const NavGrid& grid, FixedPoint src, FixedPoint dir) { return MoveAlong(grid, src, dir, Fixed()); }
QXPoint MoveAlong(const NavGrid& grid, QXPoint src, QXPoint dir) { return MoveAlong(grid, src, dir, QXMath::FloatEpsilon); }

}  // namespace Velmora::NavGridExtensions
