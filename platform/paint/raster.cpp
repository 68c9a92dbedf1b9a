#include "platform/paint/raster.h"

#include <array>
#include <cstring>
#include <utility>

#include "platform/paint/hash.h"
#include "platform/paint/tile_brush.h"

namespace Platform {
namespace {

/// Pixels of which `near` has three quarters and `far` one. Sixteen bytes at a time: compilers turn that into a few steps.
void MixRows(uint32_t* to, const uint32_t* near, const uint32_t* far, int pixels) {
    auto* bytes = reinterpret_cast<uint8_t*>(to);
    const auto *a = reinterpret_cast<const uint8_t*>(near), *b = reinterpret_cast<const uint8_t*>(far);
    const auto average = [](uint8_t x, uint8_t y) { return uint8_t((x + y + 1) >> 1); };
    const size_t count = size_t(pixels) * 4;
    size_t i = 0;
    for (; i + 16 <= count; i += 16) {
        std::array<uint8_t, 16> mixed;  // a copy: the rows could overlap, for all a compiler knows
        for (size_t k = 0; k < 16; ++k) mixed[k] = average(a[i + k], average(a[i + k], b[i + k]));
        std::memcpy(bytes + i, mixed.data(), 16);
    }
    for (; i < count; ++i) bytes[i] = average(a[i], average(a[i], b[i]));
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

    // No tile touches another. For a few it is not worth the call.
    _crew->Share(_changed.size() > 8 ? helperCount : 0, _changed.size(), [&](size_t i) { PaintTile(painter, _changed[i]); });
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

/// Each pixel mixes the four of the backdrop around its middle: first two columns, once for each row of the backdrop, then two rows. The
/// shares are those of a backdrop half as wide and high, and close enough for others.
void Raster::Stretch(const PixelRect& area) {
    struct Mix {
        int near, far;
    };
    /// Which pixels of the backdrop lie around those of one side.
    struct Side {
        Side(int pixels, int behind) : step((int64_t(behind) << 16) / pixels), last(behind - 1) {}
        Mix At(int pixel) const {
            const int halves = int(step * (2 * pixel + 1) >> 16), near = std::min(halves / 2, last);
            return {near, std::clamp(near + (halves % 2 ? 1 : -1), 0, last)};
        }
        int64_t step;
        int last;
    };
    const int width = _backdrop->_width, count = area.x1 - area.x0;
    const Side across(_width, width), down(_height, _backdrop->_height);
    std::array<Mix, TileBrush::width> columns;
    for (int x = 0; x < count; ++x) columns[size_t(x)] = across.At(area.x0 + x);

    using Row = std::array<uint32_t, TileBrush::width>;
    std::array<Row, 2> wide;  // the last odd and the last even row of the backdrop
    std::array<int, 2> held{-1, -1};
    const auto widen = [&](int row) {
        const auto which = size_t(row % 2);
        if (std::exchange(held[which], row) == row) return wide[which].data();
        const uint32_t* from = &_backdrop->_pixels[size_t(row) * size_t(width)];
        Row near, far;
        for (size_t x = 0; x < size_t(count); ++x) near[x] = from[columns[x].near], far[x] = from[columns[x].far];
        MixRows(wide[which].data(), near.data(), far.data(), count);
        return wide[which].data();
    };
    for (int y = area.y0; y < area.y1; ++y) {
        const Mix rows = down.At(y);
        const uint32_t *near = widen(rows.near), *far = widen(rows.far);
        MixRows(&_pixels[size_t(y) * size_t(_width) + size_t(area.x0)], near, far, count);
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
