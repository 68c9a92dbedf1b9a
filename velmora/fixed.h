#pragma once
#include <compare>
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include "velmora/integer.h"

namespace Velmora {

/// A decimal number with two places, in which all rules of the game compute: the value times 100 in 64 bits.
/// Products and quotients round half away from zero; a zero divisor yields zero; what overflows wraps around.
/// Angles are degrees.
class Fixed {
public:
    static constexpr int64_t Power = 2;
    static constexpr int64_t Unit = 100;
    static constexpr int64_t Tail = 49;
    static constexpr int64_t Quad = 9000;
    static constexpr int64_t Quad2 = 18000;
    static constexpr int64_t Quad4 = 36000;
    static const Fixed MaxValue, MinValue, Epsilon, Percent, Zero, One, Half;

    int64_t raw = 0;

    constexpr Fixed() = default;
    template <std::integral T>
    constexpr Fixed(T whole) : raw(WrapMul(int64_t(whole), Unit)) {}
    /// Rounds down, after a nudge that keeps 0.29 from becoming 0.28. What is out of range becomes the nearest end, and
    /// what is no number zero.
    constexpr Fixed(double value) {
        const double scaled = value * 100 + double{0.0001f};
        if (scaled >= 0x1p63) {
            raw = std::numeric_limits<int64_t>::max();
        } else if (scaled >= -0x1p63) {
            const auto whole = int64_t(scaled);
            raw = whole - (double(whole) > scaled);
        } else if (scaled < 0) {
            raw = std::numeric_limits<int64_t>::min();
        }
    }

    static constexpr Fixed FromRaw(int64_t raw) {
        Fixed result;
        result.raw = raw;
        return result;
    }
    static constexpr Fixed FromPercent(int64_t percent) { return FromRaw(percent); }
    /// Turns a product of two raw values back into a number.
    static constexpr Fixed FromMul(int64_t product) { return FromRaw(D10(product / 10)); }
    /// The number nearest to value × 10^power.
    static Fixed From(int64_t value, int8_t power);

    /// The form in which numbers travel.
    constexpr int32_t ToRaw() const { return int32_t(raw); }
    explicit constexpr operator double() const { return double(raw) / 100.0; }
    explicit constexpr operator float() const { return float(raw) / 100.0f; }
    std::string ToString() const;

    constexpr auto operator<=>(const Fixed&) const = default;
    constexpr Fixed operator-() const { return FromRaw(WrapSub(0, raw)); }
    constexpr Fixed& operator+=(Fixed b) { return *this = *this + b; }
    constexpr Fixed& operator-=(Fixed b) { return *this = *this - b; }
    constexpr Fixed& operator*=(Fixed b) { return *this = *this * b; }
    constexpr Fixed& operator/=(Fixed b) { return *this = *this / b; }

    friend constexpr Fixed operator+(Fixed a, Fixed b) { return FromRaw(WrapAdd(a.raw, b.raw)); }
    friend constexpr Fixed operator-(Fixed a, Fixed b) { return FromRaw(WrapSub(a.raw, b.raw)); }
    friend constexpr Fixed operator*(Fixed a, Fixed b) {
        const int64_t tenfold = WrapMul(WrapMul(a.raw, b.raw), 10);
        return FromRaw(WrapAdd(tenfold / 100, tenfold <= 99 ? -5 : 5) / 10);
    }
    friend constexpr Fixed operator/(Fixed a, Fixed b) { return FromRaw(D10(Div(WrapMul(a.raw, 1000), b.raw))); }
    /// With a whole number the product is exact.
    template <std::integral T>
    friend constexpr Fixed operator*(Fixed a, T b) {
        return FromRaw(WrapMul(a.raw, int64_t(b)));
    }
    template <std::integral T>
    friend constexpr Fixed operator/(Fixed a, T b) {
        return FromRaw(D10(Div(WrapMul(a.raw, 10), int64_t(b))));
    }

    /// x / 10, rounded half away from zero.
    static constexpr int64_t D10(int64_t x) { return WrapAdd(x, x >= 1 ? 5 : -5) / 10; }

    static constexpr Fixed Max(Fixed a, Fixed b) { return b < a ? a : b; }
    static constexpr Fixed Min(Fixed a, Fixed b) { return a < b ? a : b; }
    static constexpr Fixed Clamp(Fixed v, Fixed min, Fixed max) { return v < min ? min : max < v ? max : v; }
    static constexpr Fixed Abs(Fixed x) { return x.raw < 0 ? -x : x; }
    static constexpr int64_t Sign(Fixed x) { return x.raw < 0 ? -1 : x.raw > 0; }

    static constexpr int64_t Floor(Fixed x) { return x.raw / Unit - (x.raw % Unit < 0); }
    static constexpr int64_t Ceiling(Fixed x) { return x.raw / Unit + (x.raw % Unit > 0); }
    /// The nearest whole number; a half goes down.
    static constexpr int64_t Round(Fixed x) { return Floor(FromRaw(WrapAdd(x.raw, Tail))); }
    static constexpr Fixed Frac(Fixed x) { return FromRaw(x.raw % Unit + (x.raw % Unit < 0 ? Unit : 0)); }

    static constexpr Fixed Clamp01(Fixed v) { return Clamp(v, FromRaw(0), FromRaw(Unit)); }
    static constexpr Fixed LerpUnclamped(Fixed a, Fixed b, Fixed t) { return a + (b - a) * t; }
    static constexpr Fixed Lerp(Fixed a, Fixed b, Fixed t) { return LerpUnclamped(a, b, Clamp01(t)); }
    static constexpr Fixed InverseLerpUnclamped(Fixed a, Fixed b, Fixed v) { return a == b ? Fixed() : (v - a) / (b - a); }
    static constexpr Fixed InverseLerp(Fixed a, Fixed b, Fixed v) { return Clamp01(InverseLerpUnclamped(a, b, v)); }

    /// A number raised by whole percents; the form for whole numbers rounds down.
    static constexpr Fixed Bonus(Fixed x, int64_t percent) { return x * FromRaw(WrapAdd(Unit, percent)); }
    static constexpr int64_t Bonus(int64_t x, int64_t percent) { return Floor(FromRaw(WrapMul(x, WrapAdd(Unit, percent)))); }

    static Fixed Sqrt(Fixed x);
    /// The same direction in [−180, 180].
    static Fixed NormalizeAngle(Fixed degrees);
    static Fixed Sin(Fixed degrees);
    static Fixed Cos(Fixed degrees);
    static Fixed Atan2(Fixed y, Fixed x);
};

inline constexpr Fixed Fixed::MaxValue = Fixed::FromRaw(std::numeric_limits<int64_t>::max());
inline constexpr Fixed Fixed::MinValue = Fixed::FromRaw(std::numeric_limits<int64_t>::min());
inline constexpr Fixed Fixed::Epsilon = Fixed::FromRaw(1);
inline constexpr Fixed Fixed::Percent = Fixed::FromRaw(1);
inline constexpr Fixed Fixed::Zero = Fixed::FromRaw(0);
inline constexpr Fixed Fixed::One = Fixed::FromRaw(100);
inline constexpr Fixed Fixed::Half = Fixed::FromRaw(50);

}  // namespace Velmora
