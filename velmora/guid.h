#pragma once
#include <array>
#include <compare>
#include <cstdint>
#include <cstring>
#include <functional>

namespace Velmora {

/// An account, a player or a request. The bytes are in the order in which they travel: the first three groups of the
/// text form are little-endian.
struct Guid {
    std::array<uint8_t, 16> bytes{};

    constexpr auto operator<=>(const Guid&) const = default;
    constexpr bool IsEmpty() const { return *this == Guid{}; }
};

}  // namespace Velmora

template <>
struct std::hash<Velmora::Guid> {
    size_t operator()(const Velmora::Guid& guid) const noexcept {
        uint64_t halves[2];
        std::memcpy(halves, guid.bytes.data(), sizeof halves);
        return size_t((halves[0] ^ (halves[1] >> 31)) * 0x9E3779B97F4A7C15u ^ halves[1]);
    }
};
