#pragma once
#include <compare>
#include <cstdint>

namespace Velmora {

/// A moment in UTC as Unix milliseconds. The default, "no date", is the first day of year 1, not 1970.
struct DateTime {
    static constexpr int64_t NoDateMs = -62135596800000;
    static constexpr int64_t LastMs = 253402300799999;  // the end of year 9999

    int64_t ms = NoDateMs;

    constexpr auto operator<=>(const DateTime&) const = default;
};

}  // namespace Velmora
