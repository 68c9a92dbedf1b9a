#pragma once
#include <compare>
#include <cstdint>
#include "velmora/errors.h"

namespace Velmora {

/// A moment in UTC as Unix milliseconds. The default, "no date", is the first day of year 1, not 1970.
struct DateTime {
    static constexpr int64_t NoDateMs = -62135596800000;
    static constexpr int64_t LastMs = 253402300799999;  // the end of year 9999

    int64_t ms = NoDateMs;

    /// Raises OutOfRangeError for a moment outside the years 1 to 9999.
    static constexpr DateTime FromUnixMs(int64_t ms) {
        if (ms < NoDateMs || ms > LastMs) throw OutOfRangeError("No such date");
        return {ms};
    }

    constexpr auto operator<=>(const DateTime&) const = default;
};

}  // namespace Velmora
