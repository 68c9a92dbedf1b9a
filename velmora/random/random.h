#pragma once
#include <cstdint>

namespace Velmora {

/// A source of random numbers. Every rule draws from one, through the mappings of QXRandomExtensions.
class IQXRandom {
public:
    virtual ~IQXRandom() = default;
    /// The next sample, from 0 to 2^31 − 2.
    virtual int32_t Sample() = 0;
};

/// The sample that a 32-bit state stands for.
constexpr int32_t SampleOf(uint32_t state) { return int32_t(state % 2147483647u); }

/// A seed that was just drawn by chance. Seed 0 would yield 0 for ever and means "not seeded", so it becomes 1.
constexpr uint32_t FreshSeed(uint32_t drawn) { return drawn ? drawn : 1; }

/// For looks and whatever need not repeat elsewhere. The rules draw from the world's own streams.
class QXRandom : public IQXRandom {
public:
    QXRandom();
    explicit QXRandom(int32_t seed) : _state(uint32_t(seed)) {}
    int32_t Sample() override;

private:
    uint64_t _state;
};

class QXXorShiftRandom : public IQXRandom {
public:
    explicit QXXorShiftRandom(uint32_t seed) : _seed(seed) {}
    int32_t Sample() override { return SampleOf(_seed = NextSample(_seed)); }

    static constexpr uint32_t NextSample(uint32_t x) {
        x ^= x << 13;
        x ^= x >> 17;
        return x ^ (x << 5);
    }

private:
    uint32_t _seed;
};

class QXLcgRandom : public IQXRandom {
public:
    explicit QXLcgRandom(uint32_t seed) : _seed(seed) {}
    int32_t Sample() override { return SampleOf(_seed = NextSample(_seed)); }

    static constexpr uint32_t NextSample(uint32_t x) { return x * 134775813u + 1; }

private:
    uint32_t _seed;
};

/// Always yields the sample of the value it was given.
class QXStaticRandom : public IQXRandom {
public:
    uint32_t value = 0;
    int32_t Sample() override { return SampleOf(value); }
};

}  // namespace Velmora
