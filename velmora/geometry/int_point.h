/*
 * Does whole-number arithmetic on grid cells and tests blocks of cells for overlap. Sums,
 * differences, products and negation are computed in 64 bits and cut to the low 32 by Narrow,
 * because signed overflow in 32 bits would be undefined in C++. Quotients go through Div on each
 * axis instead.
 */
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string>
#include "velmora/integer.h"
#include "velmora/text.h"

namespace Velmora {

/// A cell of a grid, or a step between two cells. Coordinates wrap around in 32 bits.
struct QXIntPoint {
    int32_t x = 0;
    int32_t y = 0;
    static const QXIntPoint zero, one, posX, posY;
    static constexpr double Diagonal = 1.4142135623730951;

    constexpr bool operator==(const QXIntPoint&) const = default;
    // INT32_MIN has no positive counterpart in 32 bits and comes back as itself.
    constexpr QXIntPoint operator-() const { return Narrow(-int64_t{x}, -int64_t{y}); }
    friend constexpr QXIntPoint operator+(QXIntPoint a, QXIntPoint b) { return Narrow(int64_t{a.x} + b.x, int64_t{a.y} + b.y); }
    friend constexpr QXIntPoint operator-(QXIntPoint a, QXIntPoint b) { return Narrow(int64_t{a.x} - b.x, int64_t{a.y} - b.y); }
    friend constexpr QXIntPoint operator*(QXIntPoint a, QXIntPoint b) { return Narrow(int64_t{a.x} * b.x, int64_t{a.y} * b.y); }
    friend constexpr QXIntPoint operator*(QXIntPoint a, int32_t b) { return a * QXIntPoint{b, b}; }
    friend constexpr QXIntPoint operator*(int32_t a, QXIntPoint b) { return b * a; }
    friend constexpr QXIntPoint operator/(QXIntPoint a, QXIntPoint b) { return {Div(a.x, b.x), Div(a.y, b.y)}; }
    friend constexpr QXIntPoint operator/(QXIntPoint a, int32_t b) { return a / QXIntPoint{b, b}; }

    // Two products of INT32_MIN with itself add up to 2^63, one more than int64_t holds, hence
    // WrapAdd rather than a plain sum.
    static constexpr int32_t Dot(QXIntPoint a, QXIntPoint b) { return int32_t(WrapAdd(int64_t{a.x} * b.x, int64_t{a.y} * b.y)); }
    constexpr int32_t ManhattanMagnitude() const { return int32_t(Length(x) + Length(y)); }
    /// The direction with each axis cut to −1, 0 or 1.
    constexpr QXIntPoint ManhattanNormalized() const { return {(x > 0) - (x < 0), (y > 0) - (y < 0)}; }
    constexpr int32_t SqrMagnitude() const { return Dot(*this, *this); }
    float Magnitude() const { return float(std::sqrt(double(SqrMagnitude()))); }
    /// The length of the shortest way in straight and diagonal steps.
    constexpr float OctileMagnitude() const {
        // The smaller axis is covered diagonally and the rest straight: (3, −1) takes one diagonal
        // and two straight steps, 3.414 in all.
        const int64_t dx = Length(x), dy = Length(y);
        return float(Diagonal * double(std::min(dx, dy)) + double(Length(dx - dy)));
    }
    // Negating the whole point lets INT32_MIN wrap, where a bare -x would overflow.
    constexpr QXIntPoint CwRotated() const { return {y, (-*this).x}; }
    constexpr QXIntPoint CcwRotated() const { return {(-*this).y, x}; }
    std::string ToString() const { return Format("({0}, {1})", x, y); }

private:
    static constexpr QXIntPoint Narrow(int64_t x, int64_t y) { return {int32_t(x), int32_t(y)}; }
    static constexpr int64_t Length(int64_t v) { return v < 0 ? -v : v; }
};

inline constexpr QXIntPoint QXIntPoint::zero{0, 0};
inline constexpr QXIntPoint QXIntPoint::one{1, 1};
inline constexpr QXIntPoint QXIntPoint::posX{1, 0};
inline constexpr QXIntPoint QXIntPoint::posY{0, 1};

/// A block of cells; both corners belong to it.
struct QXIntRect {
    QXIntPoint min;
    QXIntPoint max;

    constexpr bool operator==(const QXIntRect&) const = default;
    constexpr bool Intersects(const QXIntRect& other) const {
        // Inclusive ranges overlap when neither ends before the other begins, so blocks sharing a
        // single corner cell intersect. Both need min no greater than max.
        return other.max.x >= min.x && max.x >= other.min.x && other.max.y >= min.y && max.y >= other.min.y;
    }
};

}  // namespace Velmora
