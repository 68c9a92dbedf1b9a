/*
 * Tells whether points lie in a turned rectangle or ellipse. The constructor lays two lines
 * through its centre, one for each of its own axes, and Contains measures a point's distance from
 * both against the half sizes.
 */
#include "velmora/geometry/fixed_area.h"
#include "velmora/errors.h"

namespace Velmora {

FixedAreaAid::FixedAreaAid(const FixedArea& area)
    : _area(area),
      _xPlane(FixedPoint::Rotation(area.plc.rot), area.plc.pos),
      _yPlane(FixedPoint::Rotation(area.plc.rot).CcwRotated(), area.plc.pos) {}

bool FixedAreaAid::Contains(FixedPoint pt) const {
    const Fixed dx = Fixed::Abs(_xPlane.Distance(pt));
    const Fixed dy = Fixed::Abs(_yPlane.Distance(pt));
    switch (_area.shape) {
        case FixedArea::Shape::Square: return dx <= _area.size.x && dy <= _area.size.y;
        case FixedArea::Shape::Circle: {
            // A ratio above 1 decides alone, before its square could overflow; so does the distance to no place.
            constexpr Fixed farthest = Fixed::FromRaw(Fixed::MaxValue.raw / 1000);
            const Fixed u = Fixed::Min(dx, farthest) / _area.size.x;
            const Fixed v = Fixed::Min(dy, farthest) / _area.size.y;
            return u <= 1 && v <= 1 && u * u + v * v <= 1;
        }
    }
    // Reached when shape holds neither enumerator, as a cast can make it.
    throw OutOfRangeError("shape");
}

}  // namespace Velmora
