#pragma once
#include "velmora/collections/ring_buffer.h"

namespace Velmora {

/// The mean of the last ten samples.
class Measure {
public:
    void Add(float sample) {
        _rates.Push(sample);
        float sum = 0;
        for (const float rate : _rates) sum += rate;
        _avg = sum / static_cast<float>(_rates.size());
    }
    float avg() const { return _avg; }

private:
    QXRingBuffer<float> _rates{10};
    float _avg = 0;
};

}  // namespace Velmora
