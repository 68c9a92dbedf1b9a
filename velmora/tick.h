#pragma once
#include <compare>
#include <cstdint>
#include <string>

namespace Velmora {

/// A moment of a world's clock, ten to the second. It passes 2^31 within the game's life, so it is never an int.
struct Tick {
    uint32_t value = 0;

    static const Tick Zero;

    constexpr auto operator<=>(const Tick&) const = default;
    constexpr Tick operator+(int32_t n) const { return {value + uint32_t(n)}; }
    constexpr Tick operator+(uint32_t n) const { return {value + n}; }
    constexpr Tick operator-(int32_t n) const { return {value - uint32_t(n)}; }
    /// Stops at 0, where the signed form wraps.
    constexpr Tick operator-(uint32_t n) const { return {n > value ? 0 : value - n}; }
    constexpr int64_t operator-(Tick other) const { return int64_t{value} - int64_t{other.value}; }

    static constexpr Tick Max(Tick a, Tick b) { return a < b ? b : a; }
    static constexpr Tick Min(Tick a, Tick b) { return b < a ? b : a; }
    std::string ToString() const { return std::to_string(value); }
};

inline constexpr Tick Tick::Zero{};

}  // namespace Velmora
