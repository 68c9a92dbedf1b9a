#pragma once
#include <array>
#include <span>

#include "platform/ui/lettering.h"

/// What the theme's surfaces are made of.
namespace Platform {

class Painter;

// Surfaces, from the back to the front. A panel is at least half as bright again as the ground; what lies on a panel also has a line.
inline constexpr Rgba black{0x000000}, white{0xFFFFFF}, night{0x060812};
inline constexpr Rgba shade{0x060812, 0.74f}, ground{0x11152B}, groundLow{0x080A15}, well{0x0C0F20}, wellLow{0x13182F};
inline constexpr Rgba panel{0x36457C}, panelLow{0x31305F}, raised{0x5E6CB0}, raisedLow{0x4A5394}, edge{0x7383BE}, glass{0x0D1124, 0.78f};
// The two neon lights of the city are for ornaments; the accent is kept for what is chosen and for the main action.
inline constexpr Rgba accent = Ink::accent, accentLow{0x22C99C}, pink{0xFF4D9D}, blue{0x3FA9FF}, alarm{0xFF3D5E}, alarmLow{0xD92A4C};

/// What a surface is made of: lighter at its top, with a line inside its edge.
struct Surface {
    Rgba top, bottom, line, words = Ink::words;
    float lineWidth = 1.5f;
};

inline constexpr Surface panelSurface{panel, panelLow, {0x5A689E}}, wellSurface{well, wellLow, {0x4A5584}},
    raisedSurface{raised, raisedLow, edge}, glassSurface{glass, glass, {0xAEBBEA, 0.45f}},
    mainSurface{{0x8CFFE0}, accentLow, {0xD6FFF3}, Ink::onAccent};

/// Filled from the colour at the top of a box to the one at its bottom.
void PaintSlope(Painter& painter, std::span<const Vec2> points, const Rect& box, Rgba top, Rgba bottom);
std::array<Vec2, 4> Slanted(const Rect& box, float by);
/// The outline of all surfaces: the corners at the upper left and lower right are cut.
std::array<Vec2, 8> Corners(const Rect& box, float cut, float bevel);
void PaintPlate(Painter& painter, const Rect& box, const Surface& surface, float cut);
/// Behind full screens: the city at night, far away, between two neon lights.
void PaintGround(Painter& painter, const Rect& box);
/// A colour that fades from all edges of a box to its middle.
void PaintEdges(Painter& painter, const Rect& box, Rgba colour);
/// A glow with rays that turn and sparks that fly out of it.
void PaintRays(Painter& painter, const Rect& box, Rgba colour, float glow, double time);

}  // namespace Platform
