#pragma once
#include <cstddef>
#include <utility>
#include <vector>
#include "velmora/errors.h"

namespace Velmora {

/// The latest values, up to a fixed number: a new one drops the oldest. It is walked from the oldest to the newest.
template <class T>
class QXRingBuffer {
public:
    explicit QXRingBuffer(size_t capacity) : _data(capacity) {
        if (capacity == 0) throw ArgumentError("A ring buffer needs room for one value");
    }

    size_t capacity() const { return _data.size(); }
    size_t size() const { return _size; }
    bool empty() const { return _size == 0; }

    void Push(T value) {
        _head = (_head + 1) % capacity();
        _data[_head] = std::move(value);
        if (_size < capacity()) ++_size;
    }

    /// Removes the newest value.
    void Pop() {
        Get(0) = T();
        _head = (_head + capacity() - 1) % capacity();
        --_size;
    }

    void Clear() { *this = QXRingBuffer(capacity()); }

    /// The value at an index that counts back from the newest.
    const T& Get(size_t index) const {
        if (index >= _size) throw OutOfRangeError("The ring buffer holds no such value");
        return _data[(_head + capacity() - index) % capacity()];
    }
    T& Get(size_t index) { return const_cast<T&>(std::as_const(*this).Get(index)); }
    const T& head() const { return Get(0); }
    const T& tail() const { return Get(_size - 1); }

    /// Newest first.
    std::vector<T> ToArray() const {
        std::vector<T> values;
        for (size_t i = 0; i < _size; ++i) values.push_back(Get(i));
        return values;
    }

    struct Iterator {
        const QXRingBuffer* buffer;
        size_t left;
        const T& operator*() const { return buffer->Get(left - 1); }
        Iterator& operator++() {
            --left;
            return *this;
        }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {this, _size}; }
    Iterator end() const { return {this, 0}; }

private:
    std::vector<T> _data;
    size_t _head = 0;
    size_t _size = 0;
};

}  // namespace Velmora
