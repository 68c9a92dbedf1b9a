#pragma once
#include <cstdint>
#include "velmora/random/random_extensions.h"

namespace Velmora {

/// A chance without long streaks: each miss makes the next hit likelier and each hit less likely, while the long-run rate
/// stays the chance.
class QXFramedChance {
public:
    QXFramedChance(QXRandom random, double chance, int32_t frame)
        : _random(random), _chance(chance), _frame(frame), _weight((frame - 1) * chance) {}

    bool Roll() {
        _weight += _chance;
        const bool hit = QXRandomExtensions::NextValue(_random) < _weight / _frame;
        if (hit) _weight -= 1;
        return hit;
    }

private:
    QXRandom _random;
    double _chance;
    int32_t _frame;
    double _weight;
};

}  // namespace Velmora
