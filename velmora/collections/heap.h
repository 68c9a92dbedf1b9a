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
        for (size_t at = _items.size() - 1; at > 0;) {
            const size_t parent = (at - 1) / 2;
            if (_items[parent].priority < _items[at].priority) break;
            std::swap(_items[parent], _items[at]);
            at = parent;
        }
    }

    const Pair& top() const {
        if (empty()) throw InvalidOperationError("The heap is empty");
        return _items.front();
    }

    void RemoveTop() { Dequeue(); }

    Item Dequeue() {
        if (empty()) throw InvalidOperationError("The heap is empty");
        std::swap(_items.front(), _items.back());
        Item item = std::move(_items.back().item);
        _items.pop_back();
        SinkTop();
        return item;
    }

private:
    void SinkTop() {
        for (size_t at = 0;;) {
            size_t least = at;
            for (size_t child = 2 * at + 1; child <= 2 * at + 2 && child < _items.size(); child++)
                if (_items[child].priority < _items[least].priority) least = child;
            if (least == at) return;
            std::swap(_items[at], _items[least]);
            at = least;
        }
    }

    std::vector<Pair> _items;
};

}  // namespace Velmora
