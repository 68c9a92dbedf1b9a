#pragma once
#include <string>
#include "velmora/fixed.h"
#include "velmora/geometry/int_point.h"
#include "velmora/geometry/point.h"

namespace Velmora {

/// A point or vector of the game's plane. A sum of products is rounded once, not term by term, and stays at the end of the
/// numbers where it would pass it: a point at MaxValue, which stands for no place, is thus far from everything.
struct FixedPoint {
    Fixed x;
    Fixed y;
    static const FixedPoint zero, one, epsilon;

    constexpr FixedPoint() = default;
    constexpr FixedPoint(Fixed x, Fixed y) : x(x), y(y) {}
    constexpr FixedPoint(QXIntPoint p) : x(p.x), y(p.y) {}

    constexpr bool operator==(const FixedPoint&) const = default;
    constexpr FixedPoint operator-() const { return {-x, -y}; }
    friend constexpr FixedPoint operator+(FixedPoint a, FixedPoint b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr FixedPoint operator-(FixedPoint a, FixedPoint b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr FixedPoint operator*(FixedPoint a, FixedPoint b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr FixedPoint operator*(FixedPoint a, Fixed b) { return {a.x * b, a.y * b}; }
    friend constexpr FixedPoint operator*(Fixed a, FixedPoint b) { return b * a; }
    friend constexpr FixedPoint operator/(FixedPoint a, FixedPoint b) { return {a.x / b.x, a.y / b.y}; }
    friend constexpr FixedPoint operator/(FixedPoint a, Fixed b) { return {a.x / b, a.y / b}; }

    constexpr Fixed SqrMagnitude() const { return Dot(*this, *this); }
    /// The length, which is never more than three million.
    Fixed Magnitude() const;
    /// The zero vector stays as it is.
    FixedPoint Normalized() const { return *this / Magnitude(); }
    constexpr FixedPoint CwRotated() const { return {y, -x}; }
    constexpr FixedPoint CcwRotated() const { return {-y, x}; }
    constexpr FixedPoint YMirrored() const { return {x, -y}; }
    /// Degrees in (−180, 180], counterclockwise from +x.
    Fixed Angle() const { return Fixed::Atan2(y, x); }
    /// The heading that looks along this vector: 0 for +y, 90 for −x.
    Fixed ForwardAngle() const { return CwRotated().Angle(); }
    static constexpr Fixed Dot(FixedPoint a, FixedPoint b) { return Fixed::FromMul(RawDot(a, b)); }
    /// The dot product of the raw values, before it is rounded.
    static constexpr int64_t RawDot(FixedPoint a, FixedPoint b) {
        const __int128 x = Saturate(__int128(a.x.raw) * b.x.raw);
        return Saturate(x + Saturate(__int128(a.y.raw) * b.y.raw));
    }
    /// Cosine and sine.
    static FixedPoint Rotation(Fixed degrees) { return {Fixed::Cos(degrees), Fixed::Sin(degrees)}; }
    /// Turned counterclockwise.
    FixedPoint Rotate(Fixed degrees) const;
    constexpr FixedPoint Clamp(FixedPoint min, FixedPoint max) const {
        return {Fixed::Clamp(x, min.x, max.x), Fixed::Clamp(y, min.y, max.y)};
    }
    std::string ToString() const;
};

inline constexpr FixedPoint FixedPoint::zero{};
inline constexpr FixedPoint FixedPoint::one{1, 1};
inline constexpr FixedPoint FixedPoint::epsilon{Fixed::Epsilon, Fixed::Epsilon};

inline FixedPoint ToFixedPoint(QXPoint p) { return {double(p.x), double(p.y)}; }

/// A position and a heading in degrees, of any number of turns. Heading 0 faces +y and grows counterclockwise, toward −x.
struct FixedPlacement {
    FixedPoint pos;
    Fixed rot;
    static const FixedPlacement zero;

    constexpr FixedPlacement() = default;
    constexpr FixedPlacement(FixedPoint pos, Fixed rot) : pos(pos), rot(rot) {}
    constexpr FixedPlacement(Fixed x, Fixed y, Fixed rot) : pos(x, y), rot(rot) {}
    FixedPlacement(FixedPoint pos, FixedPoint direction) : pos(pos), rot(direction.ForwardAngle()) {}

    constexpr bool operator==(const FixedPlacement&) const = default;
    FixedPoint Forward() const { return Forward(rot); }
    static FixedPoint Forward(Fixed angle) { return {-Fixed::Sin(angle), Fixed::Cos(angle)}; }
    /// A placement of this one's frame as the world sees it.
    FixedPlacement Transform(const FixedPlacement& local) const { return {local.pos.Rotate(rot) + pos, local.rot + rot}; }
    std::string ToString() const;
};

inline constexpr FixedPlacement FixedPlacement::zero{};

}  // namespace Velmora
