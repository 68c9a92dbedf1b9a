#include "platform/paint/painter.h"

#include <cstddef>

#include "platform/paint/hash.h"
#include "platform/paint/pictures.h"

namespace Platform {
namespace {

/// A little within the range, so that what lies between two colours never leaves it.
Rgba Inner(Rgba c) {
    const auto inner = [](uint8_t value) { return std::clamp<uint8_t>(value, 3, 252); };
    return {inner(c.r), inner(c.g), inner(c.b), c.a};
}

}  // namespace

Rgba Painter::Green(Rgba c) {
    const float light = (0.3f * float(c.r) + 0.59f * float(c.g) + 0.11f * float(c.b)) / 255;
    const bool isWarm = c.r > c.b + 60 && c.r > 150;
    const Rgba seen = Rgba(0x030806).Mixed(isWarm ? Rgba(0xFFB071) : Rgba(0xB4FF9A), std::pow(light, 1.25f));
    return {seen.r, seen.g, seen.b, c.a};
}

void Painter::Start(int width, int height, float scale) {
    _pictures.Trim(size_t(width) * size_t(height));
    Begin(width, height, scale);
}

void Painter::Begin(int width, int height, float scale) {
    _width = width;
    _height = height;
    _scale = scale;
    _opacity = 1;
    isGreen = false;
    _hash = Mix(uint64_t(width), uint64_t(height));
    _commands.clear();
    _points.clear();
    _hasBackdrop = false;
    Unclip();
}

Painter& Painter::Backdrop(float detail) {
    if (detail >= 1 || !_commands.empty() || _hasBackdrop) return *this;
    if (!_backdrop) _backdrop = std::make_unique<Painter>(_fonts, _pictures);
    const auto part = [detail](int pixels) { return std::max(1, int(std::lround(float(pixels) * detail))); };
    const int height = part(_height);
    _backdrop->Begin(part(_width), height, _scale * float(height) / float(_height));
    _backdrop->_opacity = _opacity;
    _backdrop->isGreen = isGreen;
    _hasBackdrop = true;
    return *_backdrop;
}

void Painter::Clip(const Rect& r) {
    _clip = {PixelWithin(std::floor(r.x * _scale), 0, _width), PixelWithin(std::floor(r.y * _scale), 0, _height),
             PixelWithin(std::ceil(r.Right() * _scale), 0, _width), PixelWithin(std::ceil(r.Bottom() * _scale), 0, _height)};
}

uint64_t Painter::HashOf(const Command& c) const {
    uint64_t hash = HashBytes(&c, offsetof(Command, op), uint64_t(c.op));
    hash = HashBytes(&c.area, sizeof c.area, hash);
    if (c.op == Op::Text) return Mix(hash, c.text->key);
    if (c.op == Op::Picture) return Mix(hash, c.bitmap->key);
    return c.op == Op::Shape ? HashBytes(&_points[c.first], c.count * sizeof(Vec2), hash) : hash;
}

void Painter::Add(const Command& command, float left, float top, float right, float bottom) {
    Command& c = _commands.emplace_back(command);
    c.area = {PixelWithin(std::floor(left), _clip.x0, _clip.x1), PixelWithin(std::floor(top), _clip.y0, _clip.y1),
              PixelWithin(std::ceil(right), _clip.x0, _clip.x1), PixelWithin(std::ceil(bottom), _clip.y0, _clip.y1)};
    if (c.area.IsEmpty()) return _commands.pop_back();
    c.hash = HashOf(c);
    _hash = Mix(_hash, c.hash);
}

void Painter::Box(const Rect& r, const BoxLook& look) {
    if (r.w <= 0 || r.h <= 0) return;
    Command c{.x = r.x * _scale, .y = r.y * _scale, .w = r.w * _scale, .h = r.h * _scale, .op = Op::Box};
    if (look.soft <= 0) {  // edges on whole pixels: crisp at every scale
        const float right = std::round(c.x + c.w), bottom = std::round(c.y + c.h);
        c.x = std::round(c.x);
        c.y = std::round(c.y);
        c.w = std::max(1.f, right - c.x);
        c.h = std::max(1.f, bottom - c.y);
    }
    c.radius = std::min({look.radius * _scale, c.w / 2, c.h / 2});
    c.line = look.lineWidth > 0 ? std::max(1.f, std::round(look.lineWidth * _scale)) : 0;
    c.soft = look.soft * _scale;
    c.top = Lit(look.top).Faded(_opacity);
    c.bottom = Lit(look.bottom).Faded(_opacity);
    c.edge = Lit(look.line).Faded(_opacity);
    Add(c, c.x - c.soft, c.y - c.soft, c.x + c.w + c.soft, c.y + c.h + c.soft);
}

void Painter::Ring(Vec2 centre, float outer, float inner, Rgba colour, float from, float turn) {
    if (turn <= 0 || outer <= 0) return;
    const Vec2 m = centre * _scale;
    const float reach = outer * _scale + 1;
    const Command c{.x = m.x,
                    .y = m.y,
                    .w = outer * _scale,
                    .h = inner * _scale,
                    .radius = from,
                    .turn = turn,
                    .top = Lit(colour).Faded(_opacity),
                    .op = Op::Ring};
    Add(c, m.x - reach, m.y - reach, m.x + reach, m.y + reach);
}

void Painter::Shape(std::span<const Vec2> convex, Rgba from, Rgba to, Vec2 a, Vec2 b) {
    from = Lit(from), to = Lit(to);
    if (convex.empty() || from == to) return Shape(convex, from, {});
    const Vec2 way = b - a, toFirst = convex[0] - a;
    const float square = std::max(way.x * way.x + way.y * way.y, 1e-4f),
                part = std::clamp((toFirst.x * way.x + toFirst.y * way.y) / square, 0.f, 1.f);
    from = Inner(from), to = Inner(to);
    const Channels one = ChannelsOf(from), other = ChannelsOf(to);
    Slope slope;
    for (size_t i = 0; i < 4; ++i) slope[i] = way * ((other[i] - one[i]) / square);
    Shape(convex, from.Mixed(to, part), slope);
}

void Painter::Shape(const std::array<Vec2, 4>& p, const std::array<Rgba, 4>& colours, bool isSoft) {
    const Vec2 u = (p[1] - p[0] + p[2] - p[3]) * 0.5f, v = (p[3] - p[0] + p[2] - p[1]) * 0.5f;
    const float area = u.x * v.y - u.y * v.x;
    if (std::fabs(area) < 0.01f) return;
    const std::array c{ChannelsOf(Inner(Lit(colours[0]))), ChannelsOf(Inner(Lit(colours[1]))), ChannelsOf(Inner(Lit(colours[2]))),
                       ChannelsOf(Inner(Lit(colours[3])))};
    Slope slope;
    Channels first;
    const Vec2 toFirst = p[0] - (p[0] + p[1] + p[2] + p[3]) * 0.25f;
    for (size_t i = 0; i < 4; ++i) {
        const float alongU = (c[1][i] - c[0][i] + c[2][i] - c[3][i]) / 2, alongV = (c[3][i] - c[0][i] + c[2][i] - c[1][i]) / 2;
        slope[i] = {(alongU * v.y - alongV * u.y) / area, (alongV * u.x - alongU * v.x) / area};
        first[i] = (c[0][i] + c[1][i] + c[2][i] + c[3][i]) / 4 + slope[i].x * toFirst.x + slope[i].y * toFirst.y;
    }
    Shape(p, ColourOf(first), slope, isSoft);
}

void Painter::Shape(std::span<const Vec2> convex, Rgba atFirst, const Slope& slope, bool isSoft) {
    if (convex.size() < 3) return;
    Command c{.top = atFirst.Faded(_opacity), .op = Op::Shape, .first = uint32_t(_points.size()), .count = uint32_t(convex.size())};
    if (!isSoft) c.edge = Rgba(0xFFFFFF);
    const float part = 1 / _scale;
    c.x = slope[0].x * part, c.y = slope[0].y * part, c.w = slope[1].x * part, c.h = slope[1].y * part;
    c.radius = slope[2].x * part, c.line = slope[2].y * part, c.soft = slope[3].x * part * _opacity, c.turn = slope[3].y * part * _opacity;
    float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f, area = 0;
    for (size_t i = 0; i < convex.size(); ++i) {
        const Vec2 p = convex[i] * _scale, next = convex[(i + 1) % convex.size()] * _scale;
        area += p.x * next.y - next.x * p.y;
        _points.push_back(p);
        left = std::min(left, p.x);
        top = std::min(top, p.y);
        right = std::max(right, p.x);
        bottom = std::max(bottom, p.y);
    }
    if (area < 0) std::reverse(_points.begin() + c.first + 1, _points.end());  // the first stays: it has the colour
    Add(c, left - 1, top - 1, right + 1, bottom + 1);
}

void Painter::Line(Vec2 a, Vec2 b, float width, Rgba colour) {
    const Vec2 way = b - a;
    const float length = std::max(way.Magnitude(), 0.001f);
    const Vec2 side{-way.y / length * width / 2, way.x / length * width / 2};
    const std::array corners{a + side, b + side, b - side, a - side};
    Shape(corners, Lit(colour), {});
}

void Painter::Text(const TextBlock& block, Vec2 at, Rgba top, Rgba bottom, bool isShade) {
    if (block.glyphs.empty()) return;
    const Command c{.x = std::round(at.x * _scale),
                    .y = std::round(at.y * _scale),
                    .h = block.height,
                    .top = Lit(top).Faded(_opacity),
                    .bottom = Lit(bottom).Faded(_opacity),
                    .edge = isShade ? Lit(top) : Rgba(),
                    .op = Op::Text,
                    .text = &block};
    Add(c, c.x - 4, c.y - 4, c.x + float(block.right) + 4, c.y + block.height + 8);
}

void Painter::Repeat(Still& still, const Rect& box, const std::function<void(Painter&, const Rect&)>& paint) {
    const std::array looks{box.x, box.y, box.w, box.h, _scale, _opacity, float(isGreen)};
    const uint64_t place = HashBytes(&_clip, sizeof _clip, HashBytes(&looks, sizeof looks));
    const auto points = uint32_t(_points.size());
    if (still._place == place) {
        _points.insert(_points.end(), still._points.begin(), still._points.end());
        for (const Command& each : still._commands) {
            _commands.push_back(each);
            _commands.back().first += points;
            _hash = Mix(_hash, each.hash);
        }
        return;
    }
    const auto commands = std::ptrdiff_t(_commands.size());
    paint(*this, box);
    still._place = place;
    still._commands.assign(_commands.begin() + commands, _commands.end());
    still._points.assign(_points.begin() + std::ptrdiff_t(points), _points.end());
    for (Command& each : still._commands) each.first -= points;
}

bool Painter::Sprite(std::string_view name, const Rect& box, int turn) {
    const Bitmap* picture = _pictures.Find(name, Rounded(box.w * _scale), Rounded(box.h * _scale), turn);
    if (picture) Picture(*picture, box);
    return picture != nullptr;
}

void Painter::Picture(const Bitmap& picture, const Rect& box) {
    const Vec2 middle = box.Centre() * _scale;
    const Command c{.x = std::round(middle.x - float(picture.width) / 2),
                    .y = std::round(middle.y - float(picture.height) / 2),
                    .top = Rgba(0xFFFFFF, _opacity),
                    .op = Op::Picture,
                    .bitmap = &picture};
    Add(c, c.x, c.y, c.x + float(picture.width), c.y + float(picture.height));
}

}  // namespace Platform
