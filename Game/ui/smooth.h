#pragma once
#include <algorithm>

namespace Game {

/// Follows a goal like a spring that does not swing: gently away, gently there. `time` is about how long it takes. T is a number or a
/// place.
template <class T>
struct Smooth {
    T value{}, speed{};

    void Towards(T goal, float time, float seconds) {
        if (time <= 0) return void(*this = {goal, {}});
        if (seconds <= 0) return;
        const float pull = 2 / time, x = pull * seconds, fade = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        const T way = value - goal, push = (speed + way * pull) * seconds;
        speed = (speed - push * pull) * fade;
        value = goal + (way + push) * fade;
    }
};

}  // namespace Game
