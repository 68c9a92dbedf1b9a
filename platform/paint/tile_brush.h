#pragma once
#include "platform/paint/painter.h"

namespace Platform {

/// Paints commands into one tile of a picture in memory.
class TileBrush {
public:
    static constexpr int width = 320, height = 90;  // wide ones: what crosses a border is measured anew on each side

    /// `pixels` are those of the whole picture.
    TileBrush(const Painter& painter, uint32_t* pixels, const PixelRect& tile);
    /// All that the tile shows: the places of commands that touch it, in their order, over black or over what is there already.
    void Paint(std::span<const uint32_t> commands, bool isOverAll = false);

private:
    void Paint(const Painter::Command& command);
    bool HidesAll(const Painter::Command& command) const;
    uint32_t* Row(int y) { return _pixels + size_t(y) * size_t(_painter.Width()); }

    const Painter& _painter;
    uint32_t* _pixels;
    PixelRect _tile;
};

}  // namespace Platform
