#include "Game/scenes/arena/view/regions.h"

#include <algorithm>
#include <cmath>

#include "Game/scenes/arena/view/obstacles.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/world/arena.h"

namespace Game {
Regions::Regions(const Zorva::Arena& field)
    : _width(std::clamp(int(field.info[Zorva::FieldInfo::size].w * 2), 1, 512)),
      _depth(std::clamp(int(field.info[Zorva::FieldInfo::size].h * 2), 1, 512)),
      _cells(size_t(_width * _depth), none) {
    EachWall(field, [this](Vec2 middle, Vec2 half) { Block(middle, half); });
    for (size_t i = 0; i < _cells.size(); ++i)
        if (_cells[i] == none && _count < solid - 1) Flood(i);
    if (_count == 0) std::ranges::fill(_cells, 0), _count = 1;
    FillWalls();
}

void Regions::Block(Vec2 middle, Vec2 half) {
    const auto first = [](float at, int end) { return std::clamp(int(std::ceil(at / cell - 0.51f)), 0, end); };
    for (int z = first(middle.y - half.y, _depth); z < first(middle.y + half.y + 0.01f, _depth); ++z)
        for (int x = first(middle.x - half.x, _width); x < first(middle.x + half.x + 0.01f, _width); ++x) Cell(x, z) = solid;
}

void Regions::Flood(size_t from) {
    std::vector<size_t> open{from};
    _cells[from] = _count;
    while (!open.empty()) {
        const int x = int(open.back()) % _width, z = int(open.back()) / _width;
        open.pop_back();
        for (const auto& [toX, toZ] : {std::pair{x - 1, z}, {x + 1, z}, {x, z - 1}, {x, z + 1}}) {
            if (toX < 0 || toZ < 0 || toX >= _width || toZ >= _depth || Cell(toX, toZ) != none) continue;
            Cell(toX, toZ) = _count;
            open.push_back(size_t(toZ * _width + toX));
        }
    }
    ++_count;
}

void Regions::FillWalls() {
    for (bool isDone = false; !isDone;) {
        isDone = true;
        const auto before = _cells;
        for (int z = 0; z < _depth; ++z)
            for (int x = 0; x < _width; ++x) {
                if (before[size_t(z * _width + x)] != solid) continue;
                for (const auto& [toX, toZ] : {std::pair{x - 1, z}, {x, z - 1}, {x + 1, z}, {x, z + 1}}) {
                    if (toX < 0 || toZ < 0 || toX >= _width || toZ >= _depth || before[size_t(toZ * _width + toX)] == solid) continue;
                    Cell(x, z) = before[size_t(toZ * _width + toX)];
                    isDone = false;
                    break;
                }
            }
    }
}

uint16_t Regions::At(Vec2 place) const {
    const int x = std::clamp(int(place.x / cell), 0, _width - 1), z = std::clamp(int(place.y / cell), 0, _depth - 1);
    return _cells[size_t(z * _width + x)];
}

std::vector<Regions::Piece> Regions::Cut(float margin) const {
    std::vector<Piece> pieces;
    std::vector<bool> isCut(_cells.size());
    const auto isLike = [&](int x, int z, uint16_t region) {
        const size_t i = size_t(z * _width + x);
        return !isCut[i] && _cells[i] == region;
    };
    for (int z = 0; z < _depth; ++z)
        for (int x = 0; x < _width; ++x) {
            const uint16_t region = _cells[size_t(z * _width + x)];
            if (!isLike(x, z, region)) continue;
            int right = x + 1, far = z + 1;
            while (right < _width && isLike(right, z, region)) ++right;
            const auto isRowLike = [&] {
                for (int i = x; i < right; ++i)
                    if (!isLike(i, far, region)) return false;
                return true;
            };
            while (far < _depth && isRowLike()) ++far;
            for (int row = z; row < far; ++row)
                for (int i = x; i < right; ++i) isCut[size_t(row * _width + i)] = true;
            const float w = float(right - x) * cell + (right == _width ? margin : 0),
                        d = float(far - z) * cell + (far == _depth ? margin : 0);
            pieces.push_back({{float(x) * cell, float(z) * cell, w, d}, region});
        }
    return pieces;
}

}  // namespace Game
