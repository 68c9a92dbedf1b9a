#pragma once
#include "velmora/random/random_extensions.h"

namespace Game {

/// Hands out places for cars along a road, each farther than the last by chance.
class CarPositionGenerator {
public:
    CarPositionGenerator(int rangeFrom, int rangeTo) : _rangeFrom(rangeFrom), _rangeTo(rangeTo) {}

    float nextPos = 10;
    /// Moves it on by at least `rangeFrom` and less than `rangeTo`.
    void GenNextPosition(Velmora::IQXRandom& random) {
        nextPos += float(Velmora::QXRandomExtensions::Range(random, _rangeFrom, _rangeTo - 1));
    }

private:
    const int _rangeFrom, _rangeTo;
};

}  // namespace Game
