#pragma once
#include <cstdint>
#include <vector>

#include "platform/paint/geometry.h"

namespace Zorva {
class Arena;
}

namespace Game {

/// The parts of a field that walls and doors keep apart. A room of the design data has a place but no size: it is the ground that one
/// reaches from there through neither.
class Regions {
public:
    explicit Regions(const Zorva::Arena& field);

    struct Piece {
        Platform::Rect area;  // x and z
        uint16_t region;
    };
    /// The whole field in rectangles, and `margin` more on its far sides.
    std::vector<Piece> Cut(float margin) const;
    uint16_t At(Platform::Vec2 place) const;
    size_t Count() const { return _count; }

private:
    static constexpr float cell = 0.5f;
    static constexpr uint16_t none = 0xFFFF, solid = 0xFFFE;

    void Block(Platform::Vec2 middle, Platform::Vec2 half);
    void Flood(size_t from);
    /// Walls belong to what lies beside them, so that there is ground beneath them.
    void FillWalls();
    uint16_t& Cell(int x, int z) { return _cells[size_t(z * _width + x)]; }

    int _width, _depth;
    uint16_t _count = 0;
    std::vector<uint16_t> _cells;
};

}  // namespace Game
