#include "platform/paint/raster.h"

#include <atomic>
#include <utility>

#include "platform/paint/hash.h"
#include "platform/paint/tile_brush.h"

namespace Platform {

void Raster::Forget() {
    for (Tile& tile : _tiles) tile.seen = 0;
}

void Raster::Resize(int width, int height) {
    if (width == _width && height == _height) return;
    _width = width;
    _height = height;
    _pixels.assign(size_t(width) * size_t(height), 0xFF000000u);
    _columns = (width + TileBrush::width - 1) / TileBrush::width;
    _tiles.assign(size_t(_columns) * size_t((height + TileBrush::height - 1) / TileBrush::height), {});
}

PixelRect Raster::AreaOf(size_t tile) const {
    const int x = int(tile) % _columns * TileBrush::width, y = int(tile) / _columns * TileBrush::height;
    return {x, y, std::min(_width, x + TileBrush::width), std::min(_height, y + TileBrush::height)};
}

/// Tells each tile which commands touch it.
void Raster::Sort(const Painter& painter) {
    for (Tile& tile : _tiles) {
        tile.hash = 1;
        tile.commands.clear();
    }
    uint32_t index = 0;
    for (const Painter::Command& c : painter.Commands()) {
        for (int y = c.area.y0 / TileBrush::height; y <= (c.area.y1 - 1) / TileBrush::height; ++y)
            for (int x = c.area.x0 / TileBrush::width; x <= (c.area.x1 - 1) / TileBrush::width; ++x) {
                Tile& tile = _tiles[size_t(y) * size_t(_columns) + size_t(x)];
                tile.hash = Mix(tile.hash, c.hash);
                tile.commands.push_back(index);
            }
        ++index;
    }
}

void Raster::Paint(const Painter& painter) {
    Resize(painter.Width(), painter.Height());
    Sort(painter);
    _changed.clear();
    for (size_t tile = 0; tile < _tiles.size(); ++tile)
        if (std::exchange(_tiles[tile].seen, _tiles[tile].hash) != _tiles[tile].hash) _changed.push_back(tile);

    // No tile touches another, so whoever is free takes the next one. For a few it is not worth the call.
    std::atomic<size_t> next = 0;
    auto work = [&] {
        for (size_t i; (i = next++) < _changed.size();) PaintTile(painter, _changed[i]);
    };
    _crew.Share(_changed.size() > 8 ? helperCount : 0, work);
}

void Raster::PaintTile(const Painter& painter, size_t tile) {
    TileBrush(painter, _pixels.data(), AreaOf(tile)).Paint(_tiles[tile].commands);
}

PixelRect Raster::Changed() const {
    if (_changed.empty()) return {};
    PixelRect all{_width, _height, 0, 0};
    for (const size_t tile : _changed) {
        const PixelRect area = AreaOf(tile);
        all = {std::min(all.x0, area.x0), std::min(all.y0, area.y0), std::max(all.x1, area.x1), std::max(all.y1, area.y1)};
    }
    return all;
}

}  // namespace Platform
