#pragma once
#include <cstddef>
#include <utility>
#include <vector>
#include "velmora/errors.h"

namespace Velmora {

/// A queue that gives the item of smallest priority first. Which of two equal priorities comes first is part of the rules
/// (paths and delays depend on it), so this is not std::priority_queue: a new item rises above its equals, and on the way
/// down an item stays above them.
template <class Priority, class Item>
class QXHeap {
public:
    struct Pair {
        Priority priority;
        Item item;
    };

    explicit QXHeap(size_t capacity = 0) { _items.reserve(capacity); }

    size_t count() const { return _items.size(); }
    bool empty() const { return _items.empty(); }
    void Clear() { _items.clear(); }

    void Add(Item item, Priority priority) {
        _items.push_back({std::move(priority), std::move(item)});
        Pair pair = std::move(_items.back());
        size_t at = _items.size() - 1;
        while (at > 0) {
            const size_t parent = (at - 1) / 2;
            if (_items[parent].priority < pair.priority) break;
            _items[at] = std::move(_items[parent]);
            at = parent;
        }
        _items[at] = std::move(pair);
    }

    const Pair& top() const {
        if (empty()) throw InvalidOperationError("The heap is empty");
        return _items.front();
    }

    void RemoveTop() { Dequeue(); }

    Item Dequeue() {
        if (empty()) throw InvalidOperationError("The heap is empty");
        Item item = std::move(_items.front().item);
        Pair last = std::move(_items.back());
        _items.pop_back();
        if (!empty()) Sink(std::move(last));
        return item;
    }

private:
    /// Puts a pair in the place of the top, or below it as far as there are smaller ones.
    void Sink(Pair pair) {
        size_t at = 0;
        for (size_t child = 1; child < _items.size(); child = 2 * at + 1) {
            if (child + 1 < _items.size()) child += _items[child + 1].priority < _items[child].priority;
            if (!(_items[child].priority < pair.priority)) break;
            _items[at] = std::move(_items[child]);
            at = child;
        }
        _items[at] = std::move(pair);
    }

    std::vector<Pair> _items;
};

}  // namespace Velmora
