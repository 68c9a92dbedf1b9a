#pragma once
#include <vector>
#include "velmora/navigation/nav_grid_obstacle.h"

namespace Velmora {

/// The cells of a grid, a byte each with a bit per blocked layer. They count from 1; around them runs a frame that is blocked
/// on every layer, and so is all that lies beyond it.
class NavCells {
public:
    NavCells(int32_t w, int32_t h) : _w(w), _h(h), _stride(size_t(w) + 2), _cells(_stride * (size_t(h) + 2), 255) {
        for (int32_t y = 1; y <= h; ++y) std::fill_n(&(*this)[{1, y}], w, uint8_t{0});
    }

    int32_t w() const { return _w; }
    int32_t h() const { return _h; }
    /// Whether a cell is one of the grid or its frame. Only those have bits.
    bool Has(QXIntPoint cell) const { return uint32_t(cell.x) <= uint32_t(_w) + 1 && uint32_t(cell.y) <= uint32_t(_h) + 1; }
    uint8_t& operator[](QXIntPoint cell) { return _cells[IndexOf(cell)]; }
    uint8_t operator[](QXIntPoint cell) const { return _cells[IndexOf(cell)]; }

    bool IsBlocked(QXIntPoint cell, NavGridLayer layer) const { return !Has(cell) || ((*this)[cell] & uint8_t(layer)); }

private:
    size_t IndexOf(QXIntPoint cell) const { return size_t(cell.y) * _stride + size_t(cell.x); }

    int32_t _w;
    int32_t _h;
    size_t _stride;
    std::vector<uint8_t> _cells;
};

}  // namespace Velmora
