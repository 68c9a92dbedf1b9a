#include "velmora/geometry/fixed_point.h"
#include "velmora/text.h"

namespace Velmora {

Fixed FixedPoint::Magnitude() const {
    // The root is taken with two more digits, which are then rounded away.
    return Fixed::Sqrt(Fixed::FromRaw(Saturate(__int128(RawDot(*this, *this)) * 100))) / 100;
}

FixedPoint FixedPoint::Rotate(Fixed degrees) const {
    const auto [c, s] = Rotation(degrees);
    return {Dot({c, -s}, *this), Dot({s, c}, *this)};
}

std::string FixedPoint::ToString() const { return Format("({0}, {1})", x, y); }

std::string FixedPlacement::ToString() const { return Format("{0}@{1}", pos, rot); }

}  // namespace Velmora
