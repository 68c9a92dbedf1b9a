#pragma once
#include <array>
#include "velmora/geometry/fixed_point.h"

namespace Velmora {

/// The border of what is blocked, inside a quad: the square between the centres of four neighbouring cells, whose own
/// coordinates run from 0 to 2. It lies along an axis, or at 45 degrees around a single cell that differs from the others.
/// The normal points to the free side; blocked is all with normal · (x, y) ≤ at.
struct QuadBorder {
    QXIntPoint normal;
    int32_t at;

    constexpr bool IsBlocked(FixedPoint pt) const { return pt.x * normal.x + pt.y * normal.y <= at; }
};

/// By which of the quad's cells are blocked: 1 the lower left, 2 the lower right, 4 the upper left, 8 the upper right.
/// Two opposite cells leave a way between two borders, those of the single cells.
inline constexpr std::array<QuadBorder, 16> quadBorders = {{{{0, 0}, -1},
                                                            {{1, 1}, 1},
                                                            {{-1, 1}, -1},
                                                            {{0, 1}, 1},
                                                            {{1, -1}, -1},
                                                            {{1, 0}, 1},
                                                            {},
                                                            {{1, 1}, 3},
                                                            {{-1, -1}, -3},
                                                            {},
                                                            {{-1, 0}, -1},
                                                            {{-1, 1}, 1},
                                                            {{0, -1}, -1},
                                                            {{1, -1}, 1},
                                                            {{-1, -1}, -1},
                                                            {{0, 0}, 0}}};

/// The border that lies in this direction from the middle of the quad.
constexpr const QuadBorder& BorderToward(FixedPoint direction, uint8_t blocked) {
    if (blocked == 6) blocked = direction.y > direction.x ? 4 : 2;
    if (blocked == 9) blocked = direction.x + direction.y > 0 ? 8 : 1;
    return quadBorders[blocked];
}

}  // namespace Velmora
