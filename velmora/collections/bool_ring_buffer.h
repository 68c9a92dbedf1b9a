#pragma once
#include <bit>
#include <cstdint>
#include "velmora/errors.h"

namespace Velmora {

/// Counts the true ones among the last few flags; those not pushed yet count as false.
class BoolRingBuffer {
public:
    explicit BoolRingBuffer(int32_t capacity) : _capacity(capacity) {
        if (capacity > 31) throw ArgumentError("Capacity cannot exceed 31");
        if (capacity < 1) throw ArgumentError("Capacity must be positive");
    }

    void Push(bool flag) { _value = (_value << 1 | uint32_t{flag}) & ((uint32_t{1} << _capacity) - 1); }
    void Clear() { _value = 0; }
    int32_t trueCount() const { return std::popcount(_value); }
    int32_t falseCount() const { return _capacity - trueCount(); }

private:
    int32_t _capacity;
    uint32_t _value = 0;  // the newest in bit 0
};

}  // namespace Velmora
