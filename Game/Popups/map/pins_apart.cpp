#include "Game/Popups/map/pins_apart.h"

#include <cmath>

namespace Game {

/// They are taken for boxes with round corners, so that none jumps from a side to the top of another.
void KeepApart(std::span<PinOnMap> pins) {
    constexpr int rounds = 16;  // a crowd needs several
    bool isMoving = true;
    for (int round = 0; isMoving && round < rounds; ++round) {
        isMoving = false;
        for (size_t i = 0; i < pins.size(); ++i)
            for (size_t j = i + 1; j < pins.size(); ++j) {
                PinOnMap &a = pins[i], &b = pins[j];
                const Vec2 size = a.half + b.half;
                const Vec2 way{(b.at.x - a.at.x) / size.x, (b.at.y - b.half.y - a.at.y + a.half.y) / size.y};
                if (std::fabs(way.x) >= 1 || std::fabs(way.y) >= 1) continue;
                const float x = way.x * way.x, y = way.y * way.y, far = std::sqrt(std::sqrt(x * x + y * y));
                if (far >= 1) continue;
                const Vec2 part = far > 0.01f ? way * ((1 - far) / far / 2) : Vec2{0.5f, 0};
                const Vec2 push{part.x * size.x, part.y * size.y};
                a.at = a.at - push;
                b.at = b.at + push;
                isMoving = true;
            }
    }
}

}  // namespace Game
