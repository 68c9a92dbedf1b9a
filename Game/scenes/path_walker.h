#pragma once
#include <vector>

#include "Game/figures/mover.h"

namespace Game {

/// Walks a thing along a path, waits at its end, and starts again from its first point. The thing outlives it.
class PathWalker {
public:
    struct Settings {
        std::vector<Vec3> points;  // as the thing's own place is told
        size_t firstPointOnStart = 0;
        float speed = 1;  // metres a second
        bool shouldRotateToNextPoint = false;
        Delay delay = {};
    };
    PathWalker(Body& body, Settings settings);

    void Update(float seconds);
    void Restart() { StartFrom(0); }

private:
    void StartFrom(size_t point);
    void Move(float way);
    void Turn();

    Body& _body;
    const Settings _settings;
    QXRandom _random;
    size_t _currentPassedPoint = 0;
    float _timeUntilRestart = -1;  // while it waits
};

}  // namespace Game
