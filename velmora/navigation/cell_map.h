#pragma once
#include <algorithm>
#include <utility>
#include <vector>
#include "velmora/geometry/int_point.h"

namespace Velmora {

/// A number for each of a few cells, for a search that is run again and again. Each slot knows in which run it was filled, so
/// emptying the map costs nothing; and it is as large as the longest run needed, whatever the size of the grid.
class CellMap {
public:
    static constexpr uint32_t None = UINT32_MAX;

    void Clear() {
        ++_run;
        _count = 0;
    }

    /// The number of a cell; None, to be replaced, when it has none yet.
    uint32_t& operator[](QXIntPoint cell) {
        if (_count * 2 >= _slots.size()) Grow();
        for (size_t at = uint32_t(cell.y) * 0x9E3779B1u + uint32_t(cell.x);; ++at) {
            Slot& slot = _slots[at % _slots.size()];
            if (slot.run != _run) {
                slot = {_run, cell, None};
                ++_count;
            }
            if (slot.cell == cell) return slot.value;
        }
    }

private:
    struct Slot {
        uint32_t run = 0;
        QXIntPoint cell;
        uint32_t value = None;
    };

    void Grow() {
        const auto slots = std::exchange(_slots, std::vector<Slot>(std::max(size_t{1024}, _slots.size() * 2)));
        _count = 0;
        for (const Slot& slot : slots)
            if (slot.run == _run) (*this)[slot.cell] = slot.value;
    }

    std::vector<Slot> _slots;
    size_t _count = 0;
    uint32_t _run = 1;
};

}  // namespace Velmora
