#pragma once
#include "velmora/collections/ring_buffer.h"

namespace Game {

/// Frames per second.
struct FPS {
    float min = 0, max = 0, avg = 0;
};

/// How fast the latest frames were.
class FpsCounter {
public:
    explicit FpsCounter(size_t range) : _rates(range) {}

    /// Called once a frame with its length. One without a length says nothing.
    void Update(double seconds) {
        if (seconds > 0) _rates.Push(float(1 / seconds));
    }
    FPS Export() const {
        if (_rates.empty()) return {};
        FPS fps{_rates.head(), _rates.head(), 0};
        for (const float rate : _rates) {
            fps.min = std::min(fps.min, rate);
            fps.max = std::max(fps.max, rate);
            fps.avg += rate / float(_rates.size());
        }
        return fps;
    }

private:
    Velmora::QXRingBuffer<float> _rates;
};

}  // namespace Game
