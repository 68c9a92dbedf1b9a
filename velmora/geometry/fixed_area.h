#pragma once
#include "velmora/geometry/fixed_point.h"

namespace Velmora {

/// A line with a side: distances are positive where the normal points, and scaled by its length.
struct FixedHalfPlane {
    FixedPoint normal;
    Fixed c;

    constexpr FixedHalfPlane() = default;
    constexpr FixedHalfPlane(Fixed a, Fixed b, Fixed c) : normal(a, b), c(c) {}
    constexpr FixedHalfPlane(FixedPoint normal, Fixed c) : normal(normal), c(c) {}
    constexpr FixedHalfPlane(FixedPoint normal, FixedPoint onBorder) : normal(normal), c(-FixedPoint::Dot(normal, onBorder)) {}

    constexpr bool operator==(const FixedHalfPlane&) const = default;
    constexpr Fixed Distance(FixedPoint pt) const { return FixedPoint::Dot(normal, pt) + c; }
    constexpr Fixed Distance(Fixed x, Fixed y) const { return Distance({x, y}); }
};

class FixedAreaAid;

/// A rectangle or an ellipse, turned by its placement's heading. The size is half its extent along each of its own axes.
struct FixedArea {
    enum class Shape : int32_t { Square = 0, Circle = 1 };

    FixedPlacement plc;
    FixedPoint size;
    Shape shape = Shape::Square;

    bool operator==(const FixedArea&) const = default;
    FixedAreaAid ToAid() const;
};

/// An area ready to be asked many times: its sine and cosine are paid for once.
class FixedAreaAid {
public:
    explicit FixedAreaAid(const FixedArea& area);

    const FixedArea& area() const { return _area; }
    /// Whether the point lies in the area or on its border.
    bool Contains(FixedPoint pt) const;

private:
    FixedArea _area;
    FixedHalfPlane _xPlane;
    FixedHalfPlane _yPlane;
};

inline FixedAreaAid FixedArea::ToAid() const { return FixedAreaAid(*this); }

}  // namespace Velmora
