#include "velmora/fixed.h"
#include <array>
#include <cmath>
#include <numbers>

namespace Velmora {
namespace {

// Sines of tenths of a degree in thousandths, and arc tangents of ten-thousandths in hundredths of a degree. The odd
// rounding is part of the rules: both sides of the wire hold the same tables.
int64_t SinLut(size_t index) {
    static const auto table = [] {
        std::array<int16_t, 901> sines{};
        for (size_t k = 0; k < sines.size(); ++k)
            sines[k] = int16_t(std::floor(1000 * std::sin(double(k) * 0.1 * std::numbers::pi / 180) + 0.3));
        return sines;
    }();
    return table[index];
}

int64_t AtanLut(size_t index) {
    static const auto table = [] {
        std::array<int16_t, 10001> angles{};
        for (size_t k = 0; k < angles.size(); ++k)
            angles[k] = int16_t(std::floor(100 * std::atan(double(k) / 10000) * 180 / std::numbers::pi + 0.3));
        return angles;
    }();
    return table[index];
}

int64_t SinQuad(int64_t x) { return SinLut(size_t(x / 10)) / 10; }

int64_t SinFull(int64_t x) {
    switch (x / Fixed::Quad) {
        case 0: return SinQuad(x);
        case 1: return SinQuad(Fixed::Quad2 - x);
        case 2: return -SinQuad(x - Fixed::Quad2);
        default: return -SinQuad(Fixed::Quad4 - x);
    }
}

/// The magnitude of a raw value, also of the least one.
uint64_t Magnitude(int64_t x) { return x < 0 ? uint64_t{0} - uint64_t(x) : uint64_t(x); }

/// The angle of a vector in the first quadrant.
int64_t AtanQuad(uint64_t y, uint64_t x) {
    const auto ratio = [](uint64_t a, uint64_t b) { return b ? size_t(static_cast<unsigned __int128>(a) * 10000 / b) : 0; };
    return y > x ? Fixed::Quad - AtanLut(ratio(x, y)) : AtanLut(ratio(y, x));
}

}  // namespace

Fixed Fixed::From(int64_t value, int8_t power) {
    auto e = int8_t(power + Power);
    for (; e > 0 && value != 0; --e) value = WrapMul(value, 10);
    for (; e < -1 && value != 0; ++e) value /= 10;
    return FromRaw(e < 0 ? D10(value) : value);
}

std::string Fixed::ToString() const {
    const uint64_t magnitude = Magnitude(raw);
    const uint64_t cents = magnitude % 100;
    std::string text = (raw < 0 ? "-" : "") + std::to_string(magnitude / 100) + ".";
    text += char('0' + cents / 10);
    text += char('0' + cents % 10);
    return text;
}

Fixed Fixed::Sqrt(Fixed x) {
    if (x.raw <= 0) return {};
    const __int128 n = __int128(x.raw) * 100;
    auto r = __int128(std::sqrt(double(n)));
    while (r > 0 && (r - 1) * r >= n) --r;
    while (r * (r + 1) < n) ++r;
    return FromRaw(int64_t(r));
}

Fixed Fixed::NormalizeAngle(Fixed degrees) {
    const int64_t turned = degrees.raw % Quad4;  // keeps the sign, so the rule is odd
    return FromRaw(turned > Quad2 ? turned - Quad4 : turned < -Quad2 ? turned + Quad4 : turned);
}

Fixed Fixed::Sin(Fixed degrees) {
    const int64_t turned = degrees.raw % Quad4;
    return FromRaw(turned > 0 ? SinFull(turned) : -SinFull(-turned));
}

Fixed Fixed::Cos(Fixed degrees) { return Sin(degrees + Fixed(90)); }

Fixed Fixed::Atan2(Fixed y, Fixed x) {
    if (x.raw == 0) return FromRaw(y.raw == 0 ? 0 : y.raw > 0 ? Quad : -Quad);
    const int64_t quad = AtanQuad(Magnitude(y.raw), Magnitude(x.raw));
    const int64_t upper = x.raw > 0 ? quad : Quad2 - quad;
    return FromRaw(y.raw < 0 ? -upper : upper);
}

}  // namespace Velmora
