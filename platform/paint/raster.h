#pragma once
#include <memory>
#include <vector>

#include "platform/paint/crew.h"
#include "platform/paint/painter.h"

namespace Platform {

/// Paints what a painter has taken down into memory: only the tiles that look different from before, with the help of threads.
class Raster {
public:
    void Paint(const Painter& painter);
    /// The next `Paint` paints everything.
    void Forget();

    // Of the last `Paint`.
    const std::vector<uint32_t>& Pixels() const { return _pixels; }  // 0xFFRRGGBB
    int Width() const { return _width; }
    int Height() const { return _height; }
    int ChangedTiles() const { return int(_changed.size()); }
    PixelRect Changed() const;

    int helperCount = 3;  // threads that help when much has changed; 0 will do too

private:
    struct Tile {
        uint64_t seen = 0, hash = 0;     // of what it shows, and of what it has to show
        std::vector<uint32_t> commands;  // that touch it
    };
    void Resize(int width, int height);
    void Sort(const Painter& painter);
    void PaintTile(const Painter& painter, size_t tile);
    void PaintBackdrop(const Painter& painter);
    void Stretch(const PixelRect& area);
    PixelRect AreaOf(size_t tile) const;

    int _width = 0, _height = 0, _columns = 0;
    std::vector<uint32_t> _pixels;
    std::vector<Tile> _tiles;
    std::vector<size_t> _changed;
    std::shared_ptr<Crew> _crew = std::make_shared<Crew>();
    std::unique_ptr<Raster> _backdrop;  // with fewer pixels
    bool _hasBackdrop = false;
};

}  // namespace Platform
