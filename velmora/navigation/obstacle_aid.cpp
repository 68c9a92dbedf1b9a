#include "velmora/navigation/obstacle_aid.h"
#include <algorithm>
#include "velmora/errors.h"

namespace Velmora {

ObstacleAid::ObstacleAid(const NavGridObstacle& obstacle, const NavCells& cells, Fixed cellsPerUnit, Fixed gap)
    : _radius((obstacle.area.size + FixedPoint(gap, gap)) * cellsPerUnit), _shape(obstacle.area.shape), _mask(uint8_t(obstacle.mask)) {
    if (_shape != FixedArea::Shape::Square && _shape != FixedArea::Shape::Circle) throw OutOfRangeError("shape");
    const auto& [pos, rot] = obstacle.area.plc;
    const FixedPoint centre = FixedPoint::one + pos * cellsPerUnit;
    const FixedPoint right = FixedPoint::Rotation(rot);
    _xPlane = {right, centre};
    _yPlane = {right.CcwRotated(), centre};

    const FixedPoint a = _radius.Rotate(rot), b = _radius.YMirrored().Rotate(rot);
    const FixedPoint extent(Fixed::Max(Fixed::Abs(a.x), Fixed::Abs(b.x)), Fixed::Max(Fixed::Abs(a.y), Fixed::Abs(b.y)));
    const auto first = [](Fixed edge, int32_t end) { return int32_t(std::clamp<int64_t>(Fixed::Floor(edge), 1, end + 1)); };
    const auto last = [](Fixed edge, int32_t end) { return int32_t(std::clamp<int64_t>(Fixed::Ceiling(edge), 0, end)); };
    _aabb.min = {first(centre.x - extent.x, cells.w()), first(centre.y - extent.y, cells.h())};
    _aabb.max = {last(centre.x + extent.x, cells.w()), last(centre.y + extent.y, cells.h())};
}

void ObstacleAid::DrawInto(NavCells& cells, const QXIntRect& area) const {
    const QXIntPoint min{std::max(area.min.x, _aabb.min.x), std::max(area.min.y, _aabb.min.y)};
    const QXIntPoint max{std::min(area.max.x, _aabb.max.x), std::min(area.max.y, _aabb.max.y)};
    for (QXIntPoint cell = min; cell.y <= max.y; ++cell.y)
        for (cell.x = min.x; cell.x <= max.x; ++cell.x)
            if (Covers(cell)) cells[cell] |= _mask;
}

bool ObstacleAid::Covers(QXIntPoint cell) const {
    const FixedPoint centre = FixedPoint(cell) + FixedPoint(Fixed::Half, Fixed::Half);
    const FixedPoint offset(Fixed::Abs(_xPlane.Distance(centre)), Fixed::Abs(_yPlane.Distance(centre)));
    if (_shape == FixedArea::Shape::Square) return offset.x <= _radius.x && offset.y <= _radius.y;
    return (offset / _radius).SqrMagnitude() <= 1;
}

}  // namespace Velmora
