#pragma once
#include <algorithm>
#include <cmath>

/// Ways from 0 to 1 for what moves, grows or fades. `part` is how much of its time has passed; beyond the ends nothing changes any more.
namespace Platform::Curve {

inline float Even(float part) { return std::clamp(part, 0.f, 1.f); }
/// Slow at first, then faster and faster.
inline float Start(float part) { return Even(part) * Even(part); }
/// Fast at first, then it comes to rest.
inline float Settle(float part) {
    const float left = 1 - Even(part);
    return 1 - left * left * left;
}
/// Slow at both ends.
inline float Smooth(float part) { return Even(part) * Even(part) * (3 - 2 * Even(part)); }
/// From 0 to 1 and back to 0.
inline float Pulse(float part) { return std::sin(Even(part) * 3.14159265f); }

}  // namespace Platform::Curve
