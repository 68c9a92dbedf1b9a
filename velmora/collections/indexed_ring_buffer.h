#pragma once
#include <cstdint>
#include <optional>
#include <utility>
#include <vector>
#include "velmora/errors.h"

namespace Velmora {

/// A window over values whose positive indexes grow for ever: it holds those of the last few indexes up to the highest
/// one that was set.
template <class T>
class IndexedRingBuffer {
public:
    explicit IndexedRingBuffer(size_t capacity) : _values(capacity) {
        if (capacity == 0) throw ArgumentError("A ring buffer needs room for one value");
    }

    /// An index that has left the window is passed over.
    void Set(int64_t index, T value) {
        if (index <= 0 || (_index > 0 && index <= _index - Capacity())) return;
        if (_index == 0 || index - _index >= Capacity()) {
            Clear();
            _index = index;
        }
        while (_index < index) At(++_index).reset();
        At(index) = std::move(value);
    }

    /// The value, or null.
    const T* Get(int64_t index) const {
        if (index <= 0 || index > _index || index <= _index - Capacity()) return nullptr;
        const auto& value = _values[size_t(index % Capacity())];
        return value ? &*value : nullptr;
    }

    void Clear() {
        for (auto& value : _values) value.reset();
        _index = 0;
    }

private:
    int64_t Capacity() const { return int64_t(_values.size()); }
    std::optional<T>& At(int64_t index) { return _values[size_t(index % Capacity())]; }

    std::vector<std::optional<T>> _values;
    int64_t _index = 0;  // the highest one set, 0 while empty
};

}  // namespace Velmora
