#pragma once
#include <algorithm>

namespace Velmora {

/// The next value on the way to a target that is reached softly in about `smoothTime` seconds, without swinging past it. `velocity` is kept
/// from frame to frame.
inline float SmoothDamp(float value, float target, float& velocity, float smoothTime, float seconds) {
    const float rate = 2 / std::max(smoothTime, 0.0001f), x = rate * seconds;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float change = value - target, step = (velocity + rate * change) * seconds;
    const float next = target + (change + step) * decay;
    if ((target > value) == (next > target)) {
        velocity = 0;
        return target;
    }
    velocity = (velocity - rate * step) * decay;
    return next;
}

}  // namespace Velmora
