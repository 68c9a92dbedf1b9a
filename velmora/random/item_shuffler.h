#pragma once
#include <utility>
#include <vector>
#include "velmora/random/random_extensions.h"

namespace Velmora {

/// Hands out all its values in a random order, then all of them in another.
template <class T>
class QXItemShuffler {
public:
    explicit QXItemShuffler(std::vector<T> values, QXRandom random = {}) : _random(random), _values(std::move(values)) {
        if (_values.empty()) throw ArgumentError("values list cannot be empty");
    }

    size_t count() const { return _values.size(); }

    T GetNextItem() {
        if (_pool.empty()) RefillPool();
        T item = std::move(_pool.back());
        _pool.pop_back();
        return item;
    }

    void RefillPool() {
        _pool = _values;
        QXRandomExtensions::Shuffle(_random, _pool);
    }

private:
    QXRandom _random;
    std::vector<T> _values;
    std::vector<T> _pool;
};

}  // namespace Velmora
