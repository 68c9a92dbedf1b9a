#pragma once
#include <cstdint>

namespace Game {

/// How full something is, from 0 to 1. What holds nothing is empty.
inline float Ratio(int64_t part, int64_t whole) {
    if (part <= 0 || whole <= 0) return 0;
    return part < whole ? float(part) / float(whole) : 1;
}

}  // namespace Game
