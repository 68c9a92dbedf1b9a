#include "velmora/random/random.h"
#include <random>

namespace Velmora {

QXRandom::QXRandom() {
    std::random_device device;
    _state = uint64_t{device()} << 32 | device();
}

int32_t QXRandom::Sample() {
    _state += 0x9E3779B97F4A7C15;  // SplitMix64: neighbouring seeds give unrelated numbers
    uint64_t x = _state;
    x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9;
    x = (x ^ (x >> 27)) * 0x94D049BB133111EB;
    return SampleOf(uint32_t(x >> 32));
}

}  // namespace Velmora
