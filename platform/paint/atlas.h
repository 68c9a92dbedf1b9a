#pragma once
#include <cstdint>
#include <unordered_map>
#include <vector>

namespace Platform {

/// Finds room for small pictures in a large square one.
class Atlas {
public:
    struct Place {
        int x, y;
    };

    int Side() const { return _side; }
    /// Forgets all of them.
    void Start(int side);
    const Place* Find(uint32_t key) const {
        const auto found = _places.find(key);
        return found == _places.end() ? nullptr : &found->second;
    }
    /// Null if there is no room left.
    const Place* Add(uint32_t key, int width, int height);

private:
    /// Pictures of about the same height, side by side.
    struct Shelf {
        int y, height, end;
    };
    int _side = 0;
    std::vector<Shelf> _shelves;
    std::unordered_map<uint32_t, Place> _places;
};

}  // namespace Platform
