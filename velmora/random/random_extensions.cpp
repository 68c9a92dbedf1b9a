#include "velmora/random/random_extensions.h"
#include <algorithm>
#include <limits>

namespace Velmora::QXRandomExtensions {

int32_t Range(IQXRandom& random, int32_t min, int32_t max) {
    return static_cast<int32_t>(Range(random, static_cast<uint32_t>(min), static_cast<uint32_t>(max)));
}

uint32_t Range(IQXRandom& random, uint32_t min, uint32_t max) {
    return min + static_cast<uint32_t>(Index(random, static_cast<int32_t>(max - min + 1)));
}

Fixed Range(IQXRandom& random, Fixed min, Fixed max) {
    const int64_t steps = WrapAdd((max - min).raw, 1);
    return min + Fixed::FromRaw(Mod(int64_t{random.Sample()}, steps));
}

double Range(IQXRandom& random, double min, double max) { return (max - min) * NextValue(random) + min; }

float Range(IQXRandom& random, float min, float max) {
    const float difference = max - min;
    return static_cast<float>(NextValue(random) * difference + min);
}

uint32_t TriangleMin(IQXRandom& random, uint32_t min, uint32_t max, float bias) {
    const float first = Float(random);
    const float second = Float(random) * bias;
    const float share = std::clamp(std::min(first, second), 0.0f, 1.0f);
    const float low = static_cast<float>(min);
    const float result = (static_cast<float>(max + 1) - low) * share + low;
    return result < 0x1p32f ? static_cast<uint32_t>(result) : std::numeric_limits<uint32_t>::max();
}

}  // namespace Velmora::QXRandomExtensions
