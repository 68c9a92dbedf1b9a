#pragma once
#include <vector>

#include "platform/paint/painter.h"

namespace Platform {

/// What a painter has taken down, as triangles for a graphics card.
class CardMesh {
public:
    /// How the card's program fills a triangle.
    enum class Fill : uint8_t { Shape, Letter, Picture, Box, SoftBox, Ring, Backdrop };
    /// A corner of a triangle.
    struct Vertex {
        Vec2 place;                 // on the screen, in pixels
        std::array<float, 4> form;  // of a shape: how far inside of four of its edges it lies, and half a pixel
                                    // of a letter or picture: its place in the texture, from 0 to 1
                                    // of all others: where it lies, seen from the middle; half the size, or the radii of a ring
        std::array<float, 2> more;  // radius and line of a box, radius and blur of a soft one, start and turn of a ring
        float fill;
        Rgba colour, line;
    };
    static constexpr size_t most = 65536;  // vertices that 16 bits can tell apart

    void Clear();
    bool HasRoomFor(size_t vertices) const { return _vertices.size() + vertices <= most; }
    const std::vector<Vertex>& Vertices() const { return _vertices; }
    const std::vector<uint16_t>& Corners() const { return _corners; }  // of the triangles: numbers of vertices

    void Box(const Painter::Command& box);
    void Ring(const Painter::Command& ring);
    void Shape(const Painter::Command& shape, std::span<const Vec2> points, const Painter::Colours& colours);
    void Plain(const PixelRect& area, Rgba colour);
    /// A part of a texture that begins at `origin` on the screen and at `at` in the texture, which has `width` x `height` pixels.
    struct Image {
        Vec2 origin, at;
        float width, height;
    };
    void Textured(const PixelRect& area, Fill fill, const Image& image, Rgba top, Rgba bottom);
    /// How many vertices a shape may take at most.
    static size_t SizeOf(std::span<const Vec2> points) { return points.size() * 10; }

private:
    struct Edge {
        float a, b, c;  // a x + b y + c: how far inside a place lies, and half a pixel
    };
    void Rectangle(const PixelRect& area, Vertex vertex, Vec2 middle);
    void Fan(size_t first);
    bool Grow(std::span<const Vec2> points);

    std::vector<Vertex> _vertices;
    std::vector<uint16_t> _corners;
    // Of the last shape.
    std::vector<Vec2> _points;
    std::vector<Edge> _edges;
};

}  // namespace Platform
