#include "platform/paint/raster.h"

#include <array>
#include <atomic>
#include <utility>

#include "platform/paint/hash.h"
#include "platform/paint/tile_brush.h"

namespace Platform {
namespace {

/// `part` of the second one runs from 0 to 256.
uint32_t MixPixels(uint32_t a, uint32_t b, uint32_t part) {
    const uint32_t redBlue = (a & 0xFF00FF) * (256 - part) + (b & 0xFF00FF) * part,
                   green = (a & 0xFF00) * (256 - part) + (b & 0xFF00) * part;
    return 0xFF000000u | (redBlue >> 8 & 0xFF00FF) | (green >> 8 & 0xFF00);
}

}  // namespace

void Raster::Forget() {
    if (_backdrop) _backdrop->Forget();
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
    PaintBackdrop(painter);
    _changed.clear();
    for (size_t tile = 0; tile < _tiles.size(); ++tile)
        if (std::exchange(_tiles[tile].seen, _tiles[tile].hash) != _tiles[tile].hash) _changed.push_back(tile);

    // No tile touches another, so whoever is free takes the next one. For a few it is not worth the call.
    std::atomic<size_t> next = 0;
    auto work = [&] {
        for (size_t i; (i = next++) < _changed.size();) PaintTile(painter, _changed[i]);
    };
    _crew->Share(_changed.size() > 8 ? helperCount : 0, work);
}

void Raster::PaintTile(const Painter& painter, size_t tile) {
    const PixelRect area = AreaOf(tile);
    if (_hasBackdrop) Stretch(area);
    TileBrush(painter, _pixels.data(), area).Paint(_tiles[tile].commands, _hasBackdrop);
}

/// A tile also looks different when what lies behind it does.
void Raster::PaintBackdrop(const Painter& painter) {
    _hasBackdrop = painter.Backdrop() != nullptr;
    if (!_hasBackdrop) return;
    if (!_backdrop) _backdrop = std::make_unique<Raster>(), _backdrop->_crew = _crew;
    Raster& behind = *_backdrop;
    behind.helperCount = helperCount;
    behind.Paint(*painter.Backdrop());
    const auto last = [](int place, int size, int tile) { return std::min(place, size - 1) / tile; };
    for (size_t tile = 0; tile < _tiles.size(); ++tile) {
        const PixelRect area = AreaOf(tile);
        const int x0 = std::max(0, area.x0 * behind._width / _width - 1),
                  x1 = last(area.x1 * behind._width / _width + 1, behind._width, TileBrush::width);
        const int y0 = std::max(0, area.y0 * behind._height / _height - 1),
                  y1 = last(area.y1 * behind._height / _height + 1, behind._height, TileBrush::height);
        for (int y = y0 / TileBrush::height; y <= y1; ++y)
            for (int x = x0 / TileBrush::width; x <= x1; ++x)
                _tiles[tile].hash = Mix(_tiles[tile].hash, behind._tiles[size_t(y) * size_t(behind._columns) + size_t(x)].hash);
    }
}

/// Each pixel mixes the four of the backdrop around its middle: first two rows, then two columns.
void Raster::Stretch(const PixelRect& area) {
    const int width = _backdrop->_width, height = _backdrop->_height;
    struct Mix {
        int first, part;  // of 256, that the next one has
    };
    const auto mixAt = [](int at, int pixels, int behind) {
        const int place = int((int64_t(2 * at + 1) * behind * 256 / pixels - 256) / 2);
        return Mix{std::clamp(place, 0, (behind - 1) * 256) / 256, std::clamp(place, 0, (behind - 1) * 256) % 256};
    };
    std::array<Mix, TileBrush::width> columns;
    for (int x = area.x0; x < area.x1; ++x) columns[size_t(x - area.x0)] = mixAt(x, _width, width);
    const int first = columns[0].first, count = std::min(width, columns[size_t(area.x1 - area.x0 - 1)].first + 2) - first;

    std::array<uint32_t, TileBrush::width + 3> mixed;
    for (int y = area.y0; y < area.y1; ++y) {
        const Mix rows = mixAt(y, _height, height);
        const auto rowAt = [&](int row) {
            return reinterpret_cast<const uint8_t*>(&_backdrop->_pixels[size_t(std::min(row, height - 1)) * size_t(width) + size_t(first)]);
        };
        const uint8_t *upper = rowAt(rows.first), *lower = rowAt(rows.first + 1);
        const auto part = uint16_t(rows.part), rest = uint16_t(256 - rows.part);
        auto* bytes = reinterpret_cast<uint8_t*>(mixed.data());
        for (size_t i = 0; i < size_t(count) * 4; ++i)
            bytes[i] = uint8_t(uint16_t(uint16_t(upper[i] * rest) + uint16_t(lower[i] * part)) >> 8);
        mixed[size_t(count)] = mixed[size_t(count) - 1];  // at the right edge
        uint32_t* row = &_pixels[size_t(y) * size_t(_width) + size_t(area.x0)];
        for (int x = 0; x < area.x1 - area.x0; ++x) {
            const Mix& column = columns[size_t(x)];
            const uint32_t* from = &mixed[size_t(column.first - first)];
            row[x] = MixPixels(from[0], from[1], uint32_t(column.part));
        }
    }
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
