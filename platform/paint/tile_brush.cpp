#include "platform/paint/tile_brush.h"

#include <cstring>
#include <utility>

#include "platform/paint/pictures.h"

/// Compiled twice: also for processors that reckon with 32 bytes in one step.
#if defined(__x86_64__) && defined(__GLIBC__) && !defined(__SANITIZE_ADDRESS__)
#define FOR_ALL_PROCESSORS [[gnu::target_clones("avx2", "default")]]
#else
#define FOR_ALL_PROCESSORS
#endif

namespace Platform {
namespace {

uint32_t Pack(Rgba c) { return 0xFF000000u | uint32_t(c.r) << 16 | uint32_t(c.g) << 8 | c.b; }
/// From 0 to 255, to 0 to 256: then a shift can divide.
uint32_t Whole(uint32_t alpha) { return alpha + (alpha >> 7); }
uint32_t Cover(float part, uint32_t alpha) { return uint32_t(std::clamp(part, 0.f, 1.f) * float(Whole(alpha)) + 0.5f); }

/// `part` runs from 0 to 256.
uint32_t Blend(uint32_t below, uint32_t above, uint32_t part) {
    const uint32_t redBlue = below & 0xFF00FF, green = below & 0x00FF00;
    return 0xFF000000u | ((redBlue + ((((above & 0xFF00FF) - redBlue) * part) >> 8)) & 0xFF00FF) |
           ((green + ((((above & 0x00FF00) - green) * part) >> 8)) & 0x00FF00);
}

/// Runs of pixels are blended byte by byte in 16 bits, which compilers turn into steps of several pixels.
[[gnu::always_inline]] inline void BlendRun(uint32_t* row, int count, uint32_t colour, uint32_t part) {
    std::array<uint16_t, 16> add;
    for (size_t i = 0; i < 16; ++i) add[i] = uint16_t((colour >> (i % 4 * 8) & 255) * part + 128);
    const auto rest = uint16_t(256 - part);
    auto* bytes = reinterpret_cast<uint8_t*>(row);
    for (; count >= 4; count -= 4, bytes += 16)
        for (size_t i = 0; i < 16; ++i) bytes[i] = uint8_t(uint16_t(uint16_t(bytes[i] * rest) + add[i]) >> 8);
    for (size_t i = 0; i < size_t(count) * 4; ++i) bytes[i] = uint8_t(uint16_t(uint16_t(bytes[i] * rest) + add[i]) >> 8);
}

[[gnu::always_inline]] inline void Fill(uint32_t* row, int from, int to, uint32_t colour, uint32_t alpha) {
    if (alpha >= 255) {
        std::fill(row + from, row + to, colour);
    } else if (alpha && from < to) {
        BlendRun(row + from, to - from, colour, Whole(alpha));
    }
}

/// Red, green, blue and opacity, reckoned with in one step each.
using Channels [[gnu::vector_size(16)]] = float;
using Whole4 [[gnu::vector_size(16)]] = int;
Channels ChannelsOf(const Painter::Channels& c) { return Channels{c[0], c[1], c[2], c[3]}; }
Channels Least(Channels a, Channels b) { return a < b ? a : b; }
Channels Most(Channels a, Channels b) { return a > b ? a : b; }
Channels Bounded(Channels c) { return Least(Most(c, Channels{}), Channels{} + 255); }

/// Colour and opacity in parts of 65536, which can be added up without fear of their borders.
using Fine = std::array<uint32_t, 4>;
Fine FineOf(Channels c) {
    const Whole4 parts = __builtin_convertvector(c * 65536, Whole4);
    return {uint32_t(parts[0]), uint32_t(parts[1]), uint32_t(parts[2]), uint32_t(parts[3])};
}

/// How a colour grows from pixel to pixel. What changes by less than two shades in four of them may as well do so in one step: then 16
/// pixels have four colours.
struct Growth {
    using Four [[gnu::vector_size(16)]] = uint32_t;
    Fine step{};
    bool isSlow = false;
    std::array<Four, 3> ramp, leap;

    Growth() = default;
    explicit Growth(Channels across) : step(FineOf(across)) {
        isSlow = true;
        for (size_t i = 0; i < 3; ++i) {
            isSlow &= step[i] + 0x9000 < 0x12000;
            ramp[i] = Four{0, step[i] * 4, step[i] * 8, step[i] * 12};
            leap[i] = Four{} + step[i] * 16;
        }
    }
};

uint32_t PackFine(uint32_t red, uint32_t green, uint32_t blue) {
    return 0xFF000000u | (red & 0xFF0000) | (green >> 8 & 0xFF00) | blue >> 16;
}

/// A run whose colour grows with each pixel.
[[gnu::always_inline]] inline void FillSloped(uint32_t* row, int count, const Fine& now, const Growth& growth) {
    using Four = Growth::Four;
    uint32_t red = now[0], green = now[1], blue = now[2];
    if (growth.isSlow && count >= 16) {
        Four reds = red + growth.ramp[0], greens = green + growth.ramp[1], blues = blue + growth.ramp[2];
        for (; count >= 16; count -= 16, row += 16) {
            const Four four = 0xFF000000u | (reds & 0xFF0000) | (greens >> 8 & 0xFF00) | blues >> 16;
            const std::array<Four, 4> each{__builtin_shuffle(four, Four{0, 0, 0, 0}), __builtin_shuffle(four, Four{1, 1, 1, 1}),
                                           __builtin_shuffle(four, Four{2, 2, 2, 2}), __builtin_shuffle(four, Four{3, 3, 3, 3})};
            std::memcpy(row, each.data(), sizeof each);
            reds += growth.leap[0], greens += growth.leap[1], blues += growth.leap[2];
        }
        // At most 15 are left.
        const Four four = 0xFF000000u | (reds & 0xFF0000) | (greens >> 8 & 0xFF00) | blues >> 16;
        for (int x = 0; x < count; ++x) row[x] = four[x / 4];
        return;
    }
    // Copies: the row could overlap the array, for all a compiler knows.
    const uint32_t moreRed = growth.step[0], moreGreen = growth.step[1], moreBlue = growth.step[2];
    for (int x = 0; x < count; ++x) {
        row[x] = PackFine(red, green, blue);
        red += moreRed;
        green += moreGreen;
        blue += moreBlue;
    }
}

/// The same for one whose opacity is not whole, or grows too.
[[gnu::always_inline]] inline void BlendSloped(uint32_t* row, int count, const Fine& now, const Growth& growth) {
    const Fine& more = growth.step;
    // Colour and opacity of each byte of four pixels, in parts of 256, and what four pixels further adds.
    std::array<uint16_t, 16> above, part, moreAbove, morePart;
    const uint32_t solid = 255u << 16;
    for (size_t i = 0; i < 16; ++i) {
        const size_t channel = i % 4 == 3 ? 3 : 2 - i % 4;  // bytes are blue, green, red
        const auto pixel = uint32_t(i / 4);
        // A little more than it is: sums of rounded steps must not fall below 0.
        above[i] = uint16_t((channel < 3 ? now[channel] + more[channel] * pixel + 0x6000 : solid) >> 8);
        moreAbove[i] = uint16_t(channel < 3 ? (int(more[channel]) * 4 + 128) >> 8 : 0);
        part[i] = uint16_t((now[3] + more[3] * pixel + 0x6000) >> 8);
        morePart[i] = uint16_t((int(more[3]) * 4 + 128) >> 8);
    }
    auto* bytes = reinterpret_cast<uint8_t*>(row);
    const auto blend = [&](size_t i) {
        const auto p = uint16_t(part[i] >> 8);
        return uint8_t(uint16_t(uint16_t(bytes[i] * uint16_t(256 - p)) + uint16_t(uint16_t(above[i] >> 8) * p) + 128) >> 8);
    };
    for (; count >= 4; count -= 4, bytes += 16)
        for (size_t i = 0; i < 16; ++i) {
            bytes[i] = blend(i);
            above[i] = uint16_t(above[i] + moreAbove[i]);
            part[i] = uint16_t(part[i] + morePart[i]);
        }
    for (size_t i = 0; i < size_t(count) * 4; ++i) bytes[i] = blend(i);
}

/// Which part of each of its rows in a tile a convex shape covers.
struct alignas(16) ShapeRows {
    std::array<float, TileBrush::height> whole0, fade0, none0;  // where it is whole from, how fast it fades before, and where it begins
    std::array<float, TileBrush::height> whole1, fade1, none1;  // the same at its other end
    std::array<float, TileBrush::height> most;
    PixelRect area;

    explicit ShapeRows(const PixelRect& a) : area(a) {
        const auto count = size_t(area.y1 - area.y0);
        std::fill_n(whole0.begin(), count, float(area.x0));
        std::fill_n(none0.begin(), count, float(area.x0) - 1);
        std::fill_n(whole1.begin(), count, float(area.x1) - 1);
        std::fill_n(none1.begin(), count, float(area.x1));
        for (auto* each : {&fade0, &fade1, &most}) std::fill_n(each->begin(), count, 1.f);
    }

    /// Takes away what lies beyond an edge; false if nothing is left.
    bool Cut(Vec2 from, Vec2 to) {
        const Vec2 way = to - from;
        const float length = way.Magnitude();
        if (length < 0.01f) return true;                                                      // two corners in one place
        const float a = -way.y / length, b = way.x / length, d = -(a * from.x + b * from.y);  // a x + b y + d: how far inside a point lies
        const float left = float(area.x0) + 0.5f, right = float(area.x1) - 0.5f, top = float(area.y0) + 0.5f,
                    bottom = float(area.y1) - 0.5f;
        if (a * (a > 0 ? left : right) + b * (b > 0 ? top : bottom) + d >= 0.5f) return true;
        if (a * (a > 0 ? right : left) + b * (b > 0 ? bottom : top) + d <= -0.5f) return false;
        const auto row = [&](float y) { return size_t(std::clamp(y - float(area.y0), 0.f, float(area.y1 - area.y0))); };
        const size_t first = row(std::min(from.y, to.y) - 1), last = row(std::max(from.y, to.y) + 2);
        float inside = a * 0.5f + b * (float(area.y0) + float(first) + 0.5f) + d;  // of the column 0
        if (std::fabs(a) < 1e-4f) {
            for (size_t y = first; y < last; ++y, inside += b) most[y] = std::min(most[y], inside + 0.5f);
            return true;
        }
        const float wide = 1 / a, start = (0.5f - inside) * wide, step = -b * wide;
        a > 0 ? CutLeft(first, last, start, step, wide, a) : CutRight(first, last, start, step, wide, -a);
        return true;
    }

    /// Of each row the columns at which it begins, is whole, is not whole any more, and ends.
    struct Columns {
        std::array<int, TileBrush::height> begin, from, to, end;
    };
    void Measure(Columns& columns) const {
        const auto count = size_t(area.y1 - area.y0);
        const auto low = float(area.x0), high = float(area.x1);
        const auto column = [&](float x) { return int(std::min(std::max(x, low), high)); };
        for (size_t y = 0; y < count; ++y) {
            columns.begin[y] = column(none0[y] + 0.999f);
            columns.end[y] = column(none1[y] + 0.999f);
            columns.from[y] = column(std::max(whole0[y], none0[y]) + 0.999f);
            columns.to[y] = column(std::min(whole1[y] + 1, none1[y] + 0.999f));
        }
    }

private:
    void CutLeft(size_t first, size_t last, float start, float step, float wide, float fade) {
        for (size_t y = first; y < last; ++y) {
            const float whole = start + step * float(int(y - first)), none = whole - wide;
            fade0[y] = whole > whole0[y] ? fade : fade0[y];
            whole0[y] = std::max(whole0[y], whole);
            none0[y] = std::max(none0[y], none);
        }
    }
    void CutRight(size_t first, size_t last, float start, float step, float wide, float fade) {
        for (size_t y = first; y < last; ++y) {
            const float whole = start + step * float(int(y - first)), none = whole - wide;
            fade1[y] = whole < whole1[y] ? fade : fade1[y];
            whole1[y] = std::min(whole1[y], whole);
            none1[y] = std::min(none1[y], none);
        }
    }
};

/// Fills a shape with its colours.
class ShapeFilling {
public:
    ShapeFilling(const Painter::Colours& colours, std::span<const Vec2> points)
        : _from(colours.from),
          _first(ChannelsOf(colours.first)),
          _across{colours.slope[0].x, colours.slope[1].x, colours.slope[2].x, colours.slope[3].x},
          _down{colours.slope[0].y, colours.slope[1].y, colours.slope[2].y, colours.slope[3].y},
          _plain(Painter::ColourOf(colours.first)),
          _isPlain(colours.slope == Painter::Slope{}),
          _isOpaque(_plain.a == 255 && colours.slope[3] == Vec2{}) {
        if (_isPlain) return;
        Channels least = _first, most = _first;
        for (const Vec2 point : points.subspan(1)) {
            const Channels at = ChannelsAt(point.x, point.y);
            least = Least(least, at);
            most = Most(most, at);
        }
        const Channels more = 2 * (Most(_across, -_across) + Most(_down, -_down));  // edges reach beyond the corners
        const Whole4 leaves = (least < more) | (most + more >= 255.9f);
        _isTame = !(leaves[0] | leaves[1] | leaves[2] | leaves[3]);
        _growth = Growth(_across);
    }

    bool IsPlain() const { return _isPlain; }
    /// A colour, and its opacity from 0 to 256.
    struct Ink {
        uint32_t colour;
        float alpha;
    };
    Ink At(int x, int y) const {
        if (_isPlain) return {Pack(_plain), float(Whole(_plain.a))};
        const Whole4 c = __builtin_convertvector(Bounded(ChannelsAt(float(x) + 0.5f, float(y) + 0.5f)) + 0.5f, Whole4);
        return {0xFF000000u | uint32_t(c[0] << 16 | c[1] << 8 | c[2]), float(Whole(uint32_t(c[3])))};
    }
    /// The pixels of a row that the shape covers wholly.
    void FillRow(uint32_t* row, int from, int to, int y) const {
        if (from >= to) return;
        if (_isPlain) return Fill(row, from, to, Pack(_plain), _plain.a);
        const Channels first = ChannelsAt(float(from) + 0.5f, float(y) + 0.5f);
        if (_isTame) return Run(row + from, to - from, FineOf(first), _growth);
        // It would leave the range of colours somewhere.
        const Channels start = Bounded(first), end = Bounded(ChannelsAt(float(to) + 0.5f, float(y) + 0.5f));
        Run(row + from, to - from, FineOf(start), Growth((end - start) / float(to - from)));
    }

private:
    void Run(uint32_t* row, int count, const Fine& now, const Growth& growth) const {
        _isOpaque ? FillSloped(row, count, now, growth) : BlendSloped(row, count, now, growth);
    }
    Channels ChannelsAt(float x, float y) const { return _first + _across * (x - _from.x) + _down * (y - _from.y); }

    Vec2 _from;
    Channels _first, _across, _down;  // at that place, and how they grow with each pixel
    Growth _growth;
    Rgba _plain;
    bool _isPlain, _isOpaque, _isTame = true;
};

/// Pixels of a row, each as far as `cover` says.
template <class Cover>
[[gnu::always_inline]] inline void PaintEdge(uint32_t* row, int x, int last, int y, const ShapeFilling& filling, const Cover& cover) {
    while (x < last) {
        const int stop = filling.IsPlain() ? last : std::min(last, x + 8);  // one colour will do for a few pixels
        const ShapeFilling::Ink ink = filling.At(x, y);
        for (; x < stop; ++x)
            if (const float part = cover(float(x)); part > 0) row[x] = Blend(row[x], ink.colour, uint32_t(part * ink.alpha + 0.5f));
    }
}

}  // namespace

TileBrush::TileBrush(const Painter& painter, uint32_t* pixels, const PixelRect& tile) : _painter(painter), _pixels(pixels), _tile(tile) {}

void TileBrush::Paint(std::span<const uint32_t> commands, bool isOverAll) {
    const std::vector<Painter::Command>& all = _painter.Commands();
    // What lies beneath the last plate that hides all of the tile is not to be seen.
    const auto last = std::find_if(commands.rbegin(), commands.rend(), [&](uint32_t index) { return HidesAll(all[index]); });
    if (last == commands.rend() && !isOverAll)
        for (int y = _tile.y0; y < _tile.y1; ++y) std::fill(Row(y) + _tile.x0, Row(y) + _tile.x1, 0xFF000000u);
    for (auto index = last == commands.rend() ? commands.begin() : last.base() - 1; index != commands.end(); ++index) Paint(all[*index]);
}

bool TileBrush::HidesAll(const Painter::Command& c) const {
    if (c.op != Painter::Op::Box || c.soft > 0 || c.top.a != 255 || c.bottom.a != 255) return false;
    const float edge = c.radius + c.line + 1;
    return c.area.x0 <= _tile.x0 && c.area.y0 <= _tile.y0 && c.area.x1 >= _tile.x1 && c.area.y1 >= _tile.y1 &&
           ((c.radius <= 0 && c.line <= 0) || (c.x + edge <= float(_tile.x0) && c.y + edge <= float(_tile.y0) &&
                                               c.x + c.w - edge >= float(_tile.x1) && c.y + c.h - edge >= float(_tile.y1)));
}

void TileBrush::Paint(const Painter::Command& c) {
    const PixelRect area = c.area.Cut(_tile);
    switch (c.op) {
        case Painter::Op::Box: c.soft > 0 ? SoftBox(c, area) : Box(c, area); break;
        case Painter::Op::Ring: Ring(c, area); break;
        case Painter::Op::Shape: Shape(c, area); break;
        case Painter::Op::Text: Text(c, area); break;
        case Painter::Op::Picture: Picture(c, area); break;
    }
}

/// A shadow falls off across and down on its own: one product a pixel.
FOR_ALL_PROCESSORS void TileBrush::SoftBox(const Painter::Command& c, const PixelRect& area) {
    const float halfWidth = c.w / 2, halfHeight = c.h / 2, centreX = c.x + halfWidth, centreY = c.y + halfHeight;
    const float edge = std::max(c.soft, std::min(c.radius, std::min(halfWidth, halfHeight)) * 0.9f);
    const auto fall = [&](float distance) {
        const float t = std::clamp(0.5f - (distance + edge - c.soft) / (2 * edge), 0.f, 1.f);
        return t * t * (3 - 2 * t);
    };
    // Of each byte: how far it is covered across, and the colour.
    std::array<uint16_t, width * 4> across, above;
    const auto count = size_t(area.x1 - area.x0) * 4;
    const uint32_t colour = Pack(c.top);
    for (size_t i = 0; i < count; ++i) {
        across[i] =
            i % 4 ? across[i - 1] : uint16_t(fall(std::fabs(float(area.x0) + float(i / 4) + 0.5f - centreX) - halfWidth) * 255 + 0.5f);
        above[i] = uint16_t(colour >> (i % 4 * 8) & 255);
    }
    std::array<uint16_t, width * 4> rest, add;  // in rows that are alike: what stays of a byte, and what comes to it
    uint16_t before = 0, held = 0;
    size_t first = 0, last = 0;  // beyond these nothing is to be seen
    for (int y = area.y0; y < area.y1; ++y) {
        const auto down = uint16_t(fall(std::fabs(float(y) + 0.5f - centreY) - halfHeight) * float(Whole(c.top.a)));
        auto* bytes = reinterpret_cast<uint8_t*>(Row(y) + area.x0);
        if (down && down != before) {
            first = 0, last = count;
            while (first < last && across[first] * down < 256) first += 4;
            while (first < last && across[last - 1] * down < 256) last -= 4;
            for (size_t i = first; i < last; ++i) {
                const auto part = uint16_t(uint16_t(across[i] * down) >> 8);
                bytes[i] = uint8_t(uint16_t(uint16_t(bytes[i] * uint16_t(256 - part)) + uint16_t(above[i] * part) + 128) >> 8);
            }
        } else if (down) {
            if (std::exchange(held, down) != down)
                for (size_t i = first; i < last; ++i) {
                    const auto part = uint16_t(uint16_t(across[i] * down) >> 8);
                    rest[i] = uint16_t(256 - part);
                    add[i] = uint16_t(uint16_t(above[i] * part) + 128);
                }
            for (size_t i = first; i < last; ++i) bytes[i] = uint8_t(uint16_t(uint16_t(bytes[i] * rest[i]) + add[i]) >> 8);
        }
        before = down;
    }
}

/// The middle of each row is one plain span; only pixels near the edge ask for their distance to it.
FOR_ALL_PROCESSORS void TileBrush::Box(const Painter::Command& c, const PixelRect& area) {
    const float halfWidth = c.w / 2, halfHeight = c.h / 2, centreX = c.x + halfWidth, centreY = c.y + halfHeight, radius = c.radius;
    const float plain = radius - c.line - 0.5f;  // how far from a corner's centre a pixel still shows nothing but the filling
    for (int y = area.y0; y < area.y1; ++y) {
        uint32_t* row = Row(y);
        const float py = float(y) + 0.5f, beyondY = std::fabs(py - centreY) - (halfHeight - radius);
        const Rgba mixed = c.top == c.bottom ? c.top : c.top.Mixed(c.bottom, std::clamp((py - c.y) / c.h, 0.f, 1.f));
        const uint32_t filling = Pack(mixed), line = Pack(c.edge);

        float half = -1;  // of the plain span
        if (beyondY <= 0 && (beyondY <= plain || plain >= 0)) half = halfWidth - radius + plain;
        if (beyondY > 0 && beyondY <= plain) half = halfWidth - radius + std::sqrt(plain * plain - beyondY * beyondY);
        int from = area.x1, to = area.x1;
        if (half > 0) {
            from = std::clamp(int(std::ceil(centreX - half - 0.5f)), area.x0, area.x1);
            to = std::clamp(int(std::floor(centreX + half - 0.5f)) + 1, from, area.x1);
        }
        const auto paintEdge = [&](int first, int last) {
            for (int x = first; x < last; ++x) {
                const float beyondX = std::fabs(float(x) + 0.5f - centreX) - (halfWidth - radius);
                const bool isCorner = beyondX > 0 && beyondY > 0;
                const float distance = (isCorner ? std::sqrt(beyondX * beyondX + beyondY * beyondY) : std::max(beyondX, beyondY)) - radius;
                const float outer = std::clamp(0.5f - distance, 0.f, 1.f), inner = std::clamp(0.5f - distance - c.line, 0.f, 1.f);
                if (outer <= 0) continue;
                row[x] = Blend(row[x], filling, Cover(outer, mixed.a));
                if (c.line > 0) row[x] = Blend(row[x], line, Cover(outer - inner, c.edge.a));
            }
        };
        paintEdge(area.x0, from);
        Fill(row, from, to, filling, mixed.a);
        paintEdge(to, area.x1);
    }
}

void TileBrush::Ring(const Painter::Command& c, const PixelRect& area) {
    const float outer = c.w, inner = c.h, start = c.radius * 6.2831853f, end = (c.radius + c.turn) * 6.2831853f;
    const Vec2 afterStart{std::cos(start), std::sin(start)}, beforeEnd{-std::cos(end), -std::sin(end)};  // point into the sector
    const auto inside = [](float distance) { return std::clamp(distance + 0.5f, 0.f, 1.f); };
    const auto halfAt = [](float radius, float dy) { return std::sqrt(std::max(0.f, radius * radius - dy * dy)); };
    const uint32_t colour = Pack(c.top);
    for (int y = area.y0; y < area.y1; ++y) {
        uint32_t* row = Row(y);
        const float dy = float(y) + 0.5f - c.y, half = halfAt(outer + 1, dy), hole = inner > 1 ? halfAt(inner - 1, dy) : 0;
        const int end = std::min(area.x1, int(c.x + half + 1));
        // What is whole lies between these two on both sides, or in one run around the middle.
        const float far = halfAt(outer - 1, dy) - 1, near = inner > 0 ? halfAt(inner + 1, dy) + 1 : 0;
        for (int x = std::max(area.x0, int(c.x - half - 1)); x < end; ++x) {
            const float at = float(x) + 0.5f - c.x, to = near > 0 && at < 0 ? -near : far;
            if (c.turn >= 1 && far > near && at >= (near > 0 && at >= 0 ? near : -far) && at < to) {
                const int last = std::clamp(int(c.x + to), x + 1, end);
                Fill(row, x, last, colour, c.top.a);
                x = last - 1;
                continue;
            }
            const float dx = float(x) + 0.5f - c.x, square = dx * dx + dy * dy;
            if (std::fabs(dx) < hole - 1) {  // over to its other side
                x = std::max(x, int(c.x + hole - 2));
                continue;
            }
            const float distance = std::sqrt(square);
            float cover = inside(outer - distance);
            if (inner > 0) cover = std::min(cover, inside(distance - inner));
            if (c.turn < 1) {
                const float one = inside(dx * afterStart.x + dy * afterStart.y), other = inside(dx * beforeEnd.x + dy * beforeEnd.y);
                cover *= c.turn <= 0.5f ? std::min(one, other) : std::max(one, other);
            }
            row[x] = Blend(row[x], colour, Cover(cover, c.top.a));
        }
    }
}

/// Each row of a convex shape is one span, fully covered but for the pixels at its ends.
FOR_ALL_PROCESSORS void TileBrush::Shape(const Painter::Command& c, const PixelRect& all) {
    const std::span<const Vec2> points = _painter.PointsOf(c);
    const auto [top, bottom] = std::ranges::minmax(points, {}, &Vec2::y);
    const PixelRect area = all.Cut({all.x0, int(std::floor(top.y)), all.x1, int(std::ceil(bottom.y))});
    if (area.IsEmpty()) return;
    ShapeRows rows(area);
    for (size_t i = 0; i < points.size(); ++i)
        if (!rows.Cut(points[i], points[i + 1 < points.size() ? i + 1 : 0])) return;

    const ShapeFilling filling(_painter.ColoursOf(c), points);
    ShapeRows::Columns columns;
    rows.Measure(columns);
    for (int y = area.y0; y < area.y1; ++y) {
        const auto i = size_t(y - area.y0);
        const int begin = columns.begin[i], end = columns.end[i], from = columns.from[i], to = columns.to[i];
        const float most = rows.most[i], w0 = rows.whole0[i], w1 = rows.whole1[i], f0 = rows.fade0[i], f1 = rows.fade1[i],
                    n0 = rows.none0[i], n1 = rows.none1[i];
        if (begin >= end || most <= 0) continue;
        uint32_t* row = Row(y);
        if (c.edge.a) {  // what is covered by half or more
            const auto column = [&](float x) { return int(std::clamp(x, float(area.x0), float(area.x1))); };
            if (most >= 0.5f) filling.FillRow(row, column((n0 + w0) / 2 + 1), column((n1 + w1) / 2 + 1), y);
        } else if (from < to && most >= 1) {  // each end is cut by one side only
            PaintEdge(row, begin, from, y, filling, [&](float at) { return std::min(1 + (at - w0) * f0, at - n0); });
            filling.FillRow(row, from, to, y);
            PaintEdge(row, to, end, y, filling, [&](float at) { return std::min(1 + (w1 - at) * f1, n1 - at); });
        } else {
            PaintEdge(row, begin, end, y, filling, [&](float at) {
                return std::min(std::min(std::min(1 + (at - w0) * f0, 1 + (w1 - at) * f1), std::min(at - n0, n1 - at)), most);
            });
        }
    }
}

void TileBrush::Text(const Painter::Command& c, const PixelRect& area) {
    const int left = int(c.x), top = int(c.y);
    const uint32_t alpha = Whole(c.top.a);
    const auto colourOf = [&](Rgba own) { return Pack(own.a && !c.edge.a ? own : c.top); };
    for (const TextBlock::Placed& placed : c.text->glyphs) {
        const Glyph& g = placed.glyph;
        const int x = left + placed.x, y = top + placed.y;
        const PixelRect part = area.Cut({x, y, x + g.width, y + g.height});
        const bool isSloped = c.top != c.bottom && !placed.colour.a;
        uint32_t colour = colourOf(placed.colour);
        for (int py = part.y0; py < part.y1; ++py) {
            if (isSloped) colour = Pack(c.top.Mixed(c.bottom, std::clamp((float(py) + 0.5f - c.y) / c.h, 0.f, 1.f)));
            const uint8_t* mask = _painter.GetFonts().Pixels(g) + size_t(py - y) * size_t(g.width);
            uint32_t* row = Row(py);
            for (int px = part.x0; px < part.x1; ++px)
                if (const uint8_t cover = mask[px - x]) row[px] = Blend(row[px], colour, Whole(cover) * alpha >> 8);
        }
    }
    for (const TextBlock::Stroke& stroke : c.text->strokes) {
        const int thick = std::max(1, int(_painter.Scale() * 2));
        const PixelRect part = area.Cut({left + stroke.x, top + stroke.y, left + stroke.x + stroke.width, top + stroke.y + thick});
        for (int y = part.y0; y < part.y1; ++y)
            if (part.x0 < part.x1) Fill(Row(y), part.x0, part.x1, colourOf(stroke.colour), c.top.a);
    }
}

void TileBrush::Picture(const Painter::Command& c, const PixelRect& area) {
    const int left = int(c.x), top = int(c.y);
    const uint32_t alpha = Whole(c.top.a);
    for (int y = area.y0; y < area.y1; ++y) {
        const uint32_t* from = c.bitmap->pixels.data() + size_t(y - top) * size_t(c.bitmap->width);
        uint32_t* row = Row(y);
        for (int x = area.x0; x < area.x1; ++x) {
            const uint32_t pixel = from[x - left], below = row[x], rest = 256 - (Whole(pixel >> 24) * alpha >> 8);
            const auto part = [&](int shift) {
                return std::min(255u, ((pixel >> shift & 0xFF) * alpha + (below >> shift & 0xFF) * rest) >> 8);
            };
            row[x] = 0xFF000000u | part(16) << 16 | part(8) << 8 | part(0);
        }
    }
}

}  // namespace Platform
