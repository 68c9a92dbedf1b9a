#pragma once
#include <concepts>
#include <cstdint>
#include <limits>
#include <type_traits>

namespace Velmora {

/// Division and remainder of model numbers, which may come from a save or a server: x / 0 = 0, x mod 0 = 0, and the
/// least value divided by −1 wraps to itself. Model code uses these in place of a bare `/` or `%` on such numbers.
template <std::integral T>
constexpr T Div(T a, std::type_identity_t<T> b) {
    if (b == 0) return 0;
    if constexpr (std::is_signed_v<T>)
        if (b == -1) return T(std::make_unsigned_t<T>{0} - static_cast<std::make_unsigned_t<T>>(a));
    return T(a / b);
}

template <std::integral T>
constexpr T Mod(T a, std::type_identity_t<T> b) {
    if (b == 0) return 0;
    if constexpr (std::is_signed_v<T>)
        if (b == -1) return 0;
    return T(a % b);
}

/// 64-bit arithmetic that wraps around where it overflows.
constexpr int64_t WrapAdd(int64_t a, int64_t b) { return int64_t(uint64_t(a) + uint64_t(b)); }
constexpr int64_t WrapSub(int64_t a, int64_t b) { return int64_t(uint64_t(a) - uint64_t(b)); }
constexpr int64_t WrapMul(int64_t a, int64_t b) { return int64_t(uint64_t(a) * uint64_t(b)); }

/// A 128-bit result cut to the range of 64 bits.
constexpr int64_t Saturate(__int128 value) {
    if (value > std::numeric_limits<int64_t>::max()) return std::numeric_limits<int64_t>::max();
    if (value < std::numeric_limits<int64_t>::min()) return std::numeric_limits<int64_t>::min();
    return int64_t(value);
}

}  // namespace Velmora
