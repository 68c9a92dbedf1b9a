#pragma once
#include <algorithm>
#include <bit>
#include <mutex>
#include <span>
#include <utility>
#include <vector>

namespace Velmora {

/// Lends arrays of 256, 512, 1024 … items and keeps those that come back, so that a busy path need not allocate.
/// Any thread may borrow and give back.
template <class T>
class SkarnPool {
public:
    /// A borrowed array, at least as long as asked for and holding whatever was left in it. It goes back with its holder.
    class Holder {
    public:
        Holder(Holder&& other) noexcept : _pool(std::exchange(other._pool, nullptr)), _array(std::move(other._array)) {}
        Holder& operator=(Holder&& other) noexcept {
            std::swap(_pool, other._pool);
            std::swap(_array, other._array);
            return *this;
        }
        ~Holder() {
            if (_pool) _pool->Return(std::move(_array));
        }
        std::span<T> array() { return _array; }

    private:
        friend SkarnPool;
        Holder(SkarnPool* pool, std::vector<T> array) : _pool(pool), _array(std::move(array)) {}

        SkarnPool* _pool;
        std::vector<T> _array;
    };

    static SkarnPool& Shared() {
        static SkarnPool pool;
        return pool;
    }

    Holder Rent(size_t capacity) {
        const size_t size = std::bit_ceil(std::max(capacity, least));
        {
            const std::lock_guard lock(_mutex);
            if (auto& free = BucketOf(size); !free.empty()) {
                Holder holder(this, std::move(free.back()));
                free.pop_back();
                return holder;
            }
        }
        return Holder(this, std::vector<T>(size));
    }

private:
    static constexpr size_t least = 256;

    std::vector<std::vector<T>>& BucketOf(size_t size) {
        const auto bucket = size_t(std::countr_zero(size / least));
        if (bucket >= _buckets.size()) _buckets.resize(bucket + 1);
        return _buckets[bucket];
    }
    void Return(std::vector<T> array) {
        const std::lock_guard lock(_mutex);
        BucketOf(array.size()).push_back(std::move(array));
    }

    std::mutex _mutex;
    std::vector<std::vector<std::vector<T>>> _buckets;
};

}  // namespace Velmora
