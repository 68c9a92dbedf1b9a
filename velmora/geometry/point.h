#pragma once
#include <cmath>
#include <string>
#include "velmora/geometry/int_point.h"

namespace Velmora {

/// A point or vector of what is shown. Headings follow the scene: 0 faces +y and turns clockwise, toward +x; those of the
/// game's rules (FixedPoint) turn the other way.
struct QXPoint {
    float x = 0;
    float y = 0;
    static const QXPoint zero, one, nan, epsilon;

    constexpr QXPoint() = default;
    constexpr QXPoint(float x, float y) : x(x), y(y) {}
    constexpr QXPoint(QXIntPoint p) : x(float(p.x)), y(float(p.y)) {}

    constexpr QXPoint operator-() const { return {-x, -y}; }
    friend constexpr QXPoint operator+(QXPoint a, QXPoint b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr QXPoint operator-(QXPoint a, QXPoint b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr QXPoint operator*(QXPoint a, QXPoint b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr QXPoint operator*(QXPoint a, float b) { return {a.x * b, a.y * b}; }
    friend constexpr QXPoint operator*(float a, QXPoint b) { return b * a; }
    friend constexpr QXPoint operator/(QXPoint a, QXPoint b) { return {a.x / b.x, a.y / b.y}; }
    friend constexpr QXPoint operator/(QXPoint a, float b) { return {a.x / b, a.y / b}; }
    /// Whether the two all but coincide; Equals asks for the same floats.
    friend constexpr bool operator==(QXPoint a, QXPoint b) { return double((a - b).SqrMagnitude()) < 1e-08; }
    bool Equals(QXPoint other) const;

    constexpr float SqrMagnitude() const { return x * x + y * y; }
    float Magnitude() const { return std::sqrt(SqrMagnitude()); }
    QXPoint Normalized() const { return *this / Magnitude(); }
    constexpr QXPoint CwRotated() const { return {y, -x}; }
    constexpr QXPoint CcwRotated() const { return {-y, x}; }
    constexpr QXPoint XMirrored() const { return {-x, y}; }
    constexpr QXPoint YMirrored() const { return {x, -y}; }
    /// The heading in degrees from 0 to 360.
    float Angle() const;
    static constexpr float Dot(QXPoint a, QXPoint b) { return float(double(a.x) * b.x + double(a.y) * b.y); }
    /// Cosine and sine.
    static QXPoint Rotation(float degrees);
    /// Turned clockwise.
    QXPoint Rotate(float degrees) const;
    QXPoint Clamp(QXPoint min, QXPoint max) const;
    std::string ToString() const;
};

inline constexpr QXPoint QXPoint::zero{0.0f, 0.0f};
inline constexpr QXPoint QXPoint::one{1.0f, 1.0f};
inline constexpr QXPoint QXPoint::nan{std::numeric_limits<float>::quiet_NaN(), std::numeric_limits<float>::quiet_NaN()};
inline constexpr QXPoint QXPoint::epsilon{0.0001f, 0.0001f};

/// A position and a heading in degrees.
struct QXPlacement {
    QXPoint pos;
    float rot = 0;
    static const QXPlacement zero;

    constexpr QXPlacement() = default;
    constexpr QXPlacement(QXPoint pos, float rot) : pos(pos), rot(rot) {}
    constexpr QXPlacement(float x, float y, float rot) : pos(x, y), rot(rot) {}

    QXPoint Forward() const;
    /// A placement of this one's frame as the scene sees it.
    QXPlacement Transform(const QXPlacement& local) const { return {local.pos.Rotate(rot) + pos, local.rot + rot}; }
    bool Equals(const QXPlacement& other) const;
    std::string ToString() const;
};

inline constexpr QXPlacement QXPlacement::zero{};

/// A line with a side: distances are positive where the normal points, and scaled by its length.
struct QXHalfPlane {
    QXPoint normal;
    float c = 0;

    constexpr QXHalfPlane(float a, float b, float c) : normal(a, b), c(c) {}
    constexpr QXHalfPlane(QXPoint normal, float c) : normal(normal), c(c) {}
    constexpr QXHalfPlane(QXPoint normal, QXPoint onBorder) : normal(normal), c(-QXPoint::Dot(normal, onBorder)) {}

    constexpr float Distance(float x, float y) const { return c + (normal.x * x + normal.y * y); }
    constexpr float Distance(QXPoint pt) const { return c + QXPoint::Dot(normal, pt); }
};

}  // namespace Velmora
