#include "velmora/random/random_extensions.h"
#include <algorithm>
#include <limits>

namespace Velmora::QXRandomExtensions {

int32_t Range(IQXRandom& random, int32_t min, int32_t max) { return int32_t(Range(random, uint32_t(min), uint32_t(max))); }

uint32_t Range(IQXRandom& random, uint32_t min, uint32_t max) { return min + uint32_t(Index(random, int32_t(max - min + 1))); }

Fixed Range(IQXRandom& random, Fixed min, Fixed max) {
    const int64_t steps = WrapAdd((max - min).raw, 1);
    return min + Fixed::FromRaw(Mod(int64_t{random.Sample()}, steps));
}

double Range(IQXRandom& random, double min, double max) { return (max - min) * NextValue(random) + min; }

float Range(IQXRandom& random, float min, float max) {
    const float difference = max - min;
    return float(NextValue(random) * difference + min);
}

uint32_t TriangleMin(IQXRandom& random, uint32_t min, uint32_t max, float bias) {
    const float first = Float(random);
    const float second = Float(random) * bias;
    const float share = std::clamp(std::min(first, second), 0.0f, 1.0f);
    const float low = float(min);
    const float result = (float(max + 1) - low) * share + low;
    return result < 0x1p32f ? uint32_t(result) : std::numeric_limits<uint32_t>::max();
}

}  // namespace Velmora::QXRandomExtensions
