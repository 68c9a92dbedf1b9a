#include "platform/paint/atlas.h"

#include <algorithm>
#include <utility>

namespace Platform {

void Atlas::Start(int side) {
    _side = side;
    _shelves.clear();
    _places.clear();
}

const Atlas::Place* Atlas::Add(uint32_t key, int width, int height) {
    const auto fits = [&](const Shelf& s) { return height <= s.height && s.height <= height + height / 4 + 2 && s.end + width <= _side; };
    auto shelf = std::find_if(_shelves.begin(), _shelves.end(), fits);
    if (shelf == _shelves.end()) {
        const int y = _shelves.empty() ? 0 : _shelves.back().y + _shelves.back().height;
        if (width > _side || y + height > _side) return nullptr;
        shelf = _shelves.insert(shelf, {y, std::min(height + height / 8, _side - y), 0});
    }
    const int x = std::exchange(shelf->end, shelf->end + width);
    return &_places.emplace(key, Place{x, shelf->y}).first->second;
}

}  // namespace Platform
