#pragma once
#include <compare>
#include <cstdint>

namespace Zorva {

/// A version a.b.c.d of the game as one number that grows with it.
struct ZorvaVersion {
    uint32_t code = 0;

    constexpr ZorvaVersion() = default;
    constexpr ZorvaVersion(uint32_t code) : code(code) {}
    constexpr ZorvaVersion(uint32_t major, uint32_t minor, uint32_t patch, uint32_t build)
        : code((major * 10000 + minor * 100 + patch) * 10000 + build) {}

    constexpr auto operator<=>(const ZorvaVersion&) const = default;
};

}  // namespace Zorva
