#include <cmath>
#include <limits>
#include "velmora/geometry/float_math.h"
#include "velmora/navigation/nav_grid.h"
#include "velmora/navigation/quad_border.h"

namespace Velmora {
namespace {

/// One axis of a ray that crosses the lines of a grid. Ways along the ray are counted in hundredths of the grid's step.
struct Axis {
    int64_t line;   // the ray is between this line and the next
    int64_t sign;   // of the direction
    Fixed next;     // the way to the next line
    Fixed between;  // the way from line to line

    Axis(Fixed from, Fixed direction, Fixed length)
        : line(Fixed::Floor(from)), sign(Fixed::Sign(direction)), next(Fixed::MaxValue), between(Fixed::MaxValue) {
        if (sign == 0) return;
        const Fixed ahead = sign > 0 ? 1 - Fixed::Frac(from) : Fixed::Frac(from);
        next = Fixed::Abs(Fixed::FromRaw(ahead.raw * length.raw / direction.raw));
        between = Fixed::Abs(length / direction);
    }

    void Cross() {
        line += sign;
        next += between;
    }
};

/// The same for the scene, in steps of the grid.
struct FloatAxis {
    int32_t line;
    int32_t sign;
    double next = std::numeric_limits<double>::infinity();
    double between = next;

    FloatAxis(float from, float direction)
        : line(int32_t(std::floor(from))), sign((direction > QXMath::FloatEpsilon) - (direction < -QXMath::FloatEpsilon)) {
        if (sign == 0) return;
        between = 1 / std::abs(double(direction));
        next = between * (sign > 0 ? line + 1.0 - from : from - double(line));
    }

    void Cross() {
        line += sign;
        next += between;
    }
};

QXIntPoint Cell(int64_t x, int64_t y) { return {int32_t(x), int32_t(y)}; }

/// The length of a vector in hundredths of a unit, with two more digits.
Fixed LengthInHundredths(FixedPoint d) { return Fixed::Sqrt(FixedPoint::RawDot(d, d)); }

}  // namespace

NavGrid::FixedRaycastResult NavGrid::Raycast(FixedPoint src, FixedPoint dst, NavGridLayer layer) const {
    // The ray runs on a grid of half cells: cell k reaches from line 2k − 1 to 2k + 1, and quad k from 2k to 2k + 2.
    const int32_t halves = 2 * _rStep;
    const FixedPoint b = FixedPoint::one + src.Clamp(_min, _max) * halves;
    const FixedPoint d = FixedPoint::one + BringNear(dst) * halves - b;
    if (d == FixedPoint::zero) return {true, 0, dst, {}};

    const Fixed length = LengthInHundredths(d);
    const Fixed end = length + halves;  // a hundredth of a unit beyond dst
    const FixedRaycastResult reached{true, length / (100 * halves), dst, {}};
    Axis x(b.x, d.x, length), y(b.y, d.y, length);
    QXIntPoint quad = Cell(x.line >> 1, y.line >> 1);
    while (true) {
        const Fixed t = Fixed::Min(x.next, y.next);
        const bool crossesX = x.next == t, crossesY = y.next == t;
        if (crossesX) x.Cross();
        if (crossesY) y.Cross();
        const QXIntPoint entered = Cell(x.line >> 1, y.line >> 1);
        if (entered == quad) continue;
        if (!IsGridBlocked(Cell((x.line + 1) >> 1, (y.line + 1) >> 1), layer)) {
            if (t >= end) return reached;
            quad = entered;
            continue;
        }

        // The wall's border lies in the quad that the ray has just left.
        const auto& [normal, at] = BorderToward(d, GetQuadMask(quad, layer));
        const auto along = [&normal = normal](FixedPoint v) { return v.x * normal.x + v.y * normal.y; };
        const Fixed approach = along(d);
        const Fixed hit = approach == 0 ? t : length * (along(quad * 2) + at - along(b)) / approach;
        if (hit >= end) return reached;
        // Of a diagonal normal each part is the root of one half.
        const FixedPoint nrm = FixedPoint(normal) * (normal.x && normal.y ? Fixed::FromRaw(71) : Fixed::One);
        const FixedPoint pos = (b + d * hit / length - FixedPoint::one) / halves + nrm * Fixed::Epsilon;
        return {false, hit / (100 * halves), pos, nrm};
    }
}

NavGrid::FixedRaycastResult NavGrid::FastRaycast(FixedPoint src, FixedPoint dst, NavGridLayer layer) const {
    src = src.Clamp(_min, _max);
    FixedPoint d = (BringNear(dst) - src) * _rStep;
    const QXIntPoint sign = Cell(Fixed::Sign(d.x), Fixed::Sign(d.y));
    if (sign == QXIntPoint::zero) return {true, 0, dst, {}};
    const FixedPoint margin = FixedPoint(sign) * Fixed::Epsilon;
    d = d + margin * _rStep;

    const Fixed length = LengthInHundredths(d);
    const FixedPoint b = FixedPoint::one + src * _rStep;
    Axis x(b.x, d.x, length), y(b.y, d.y, length);
    while (true) {
        const Fixed t = Fixed::Min(x.next, y.next);
        const bool crossesX = x.next == t, crossesY = y.next == t;
        if (crossesX) x.Cross();
        const bool isSide = crossesX && (!crossesY || IsGridBlocked(Cell(x.line, y.line), layer));
        if (crossesY) y.Cross();
        if (t >= length - Fixed::Half * _rStep) return {true, length / (100 * _rStep), dst, {}};
        if (!IsGridBlocked(Cell(x.line, y.line), layer)) continue;
        const FixedPoint way = d * t / length / _rStep - margin;
        return {false, way.Magnitude(), src + way, isSide ? QXIntPoint{-sign.x, 0} : QXIntPoint{0, -sign.y}};
    }
}

NavGrid::RaycastResult NavGrid::Raycast(QXPoint src, QXPoint dst, NavGridLayer layer) const {
    constexpr float tolerance = QXMath::FloatEpsilon;
    const QXPoint size = QXPoint(QXIntPoint{_cells.w(), _cells.h()}) / _rStep;
    src = src.Clamp(QXPoint::epsilon, size - QXPoint::epsilon);
    const QXPoint b = QXPoint::one + src * _rStep;
    const QXPoint d = QXPoint::one + BringNear(dst) * _rStep - b;
    const float length = d.Magnitude();
    if (length < tolerance) return {true, 0, dst, {}};

    const QXPoint u = d / length;
    FloatAxis x(b.x, u.x), y(b.y, u.y);
    while (true) {
        const double t = std::min(x.next, y.next);
        const bool crossesBoth = std::abs(x.next - y.next) < tolerance;
        const bool crossesX = crossesBoth || x.next < y.next;
        if (crossesX) x.Cross();
        const bool isSide = crossesX && (!crossesBoth || IsGridBlocked(Cell(x.line, y.line), layer));
        if (crossesBoth || !crossesX) y.Cross();
        if (length - tolerance < t) return {true, length / _rStep, dst, {}};
        if (!IsGridBlocked(Cell(x.line, y.line), layer)) continue;
        const float way = std::max(float(t) - tolerance, 0.0f) / _rStep;
        return {false, way, src + u * way, isSide ? QXIntPoint{-x.sign, 0} : QXIntPoint{0, -y.sign}};
    }
}

}  // namespace Velmora
