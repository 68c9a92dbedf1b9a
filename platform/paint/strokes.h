// How things are painted into a tile, as many pixels of a row in one step as there are `lanes`. `tile_brush.cpp` includes this once for
// each kind of processor.

using Floats [[gnu::vector_size(lanes * 4)]] = float;
using Ints [[gnu::vector_size(lanes * 4)]] = int;
using Pixels [[gnu::vector_size(lanes * 4)]] = uint32_t;
using Halves [[gnu::vector_size(lanes * 4)]] = uint16_t;  // two for each pixel

Floats Least(Floats a, Floats b) { return a < b ? a : b; }
Floats Most(Floats a, Floats b) { return a > b ? a : b; }
Floats Bounded(Floats values, float most) { return Least(Most(values, Floats{}), Floats{} + most); }
Ints Floored(Floats values) { return __builtin_convertvector(values, Ints); }
/// From there on, one after the other.
Floats CountFrom(float first) {
    Floats all;
    for (int i = 0; i < lanes; ++i) all[i] = first + float(i);
    return all;
}

Halves Twice(Ints values) { return Halves(values | values << 16); }

/// Red and blue, and opacity and green: with room in between, so that they can be multiplied.
struct Tint {
    Pixels redBlue, green;

    Tint(Floats r, Floats g, Floats b) : redBlue(Pixels(Floored(r) << 16 | Floored(b))), green(Pixels(Floored(g) | 0xFF0000)) {}
    explicit Tint(Rgba c) : Tint(Floats{} + c.r, Floats{} + c.g, Floats{} + c.b) {}
    Pixels Packed() const { return redBlue | green << 8; }
    /// Each part runs from 0 to 256.
    Pixels Over(Pixels below, Halves part) const {
        const Halves rest = 256 - part;
        const Halves mixed = Halves(below & 0xFF00FF) * rest + Halves(redBlue) * part + 128,
                     other = (Halves(below) >> 8) * rest + Halves(green) * part + 128;
        return Pixels(mixed >> 8) | Pixels(other & 0xFF00);
    }
};

/// The pixels of a step of which so many are left in the tile.
Pixels Read(const uint32_t* from, int left) {
    Pixels pixels{};
    left < lanes ? std::memcpy(&pixels, from, size_t(left) * 4) : std::memcpy(&pixels, from, sizeof pixels);
    return pixels;
}
void Write(Pixels pixels, uint32_t* to, int left) {
    left < lanes ? std::memcpy(to, &pixels, size_t(left) * 4) : std::memcpy(to, &pixels, sizeof pixels);
}

/// Which part of each of its rows in a tile a convex shape covers.
class ShapeRows {
    static constexpr size_t steps = (TileBrush::height + lanes - 1) / lanes;
    using Rows = std::array<Floats, steps>;

public:
    Rows whole0, fade0, none0;                     // where it is whole from, how fast it fades before, and where it begins
    Rows whole1, fade1, none1;                     // the same at its other end
    Rows most;                                     // it covers no pixel further than that
    std::array<Ints, steps> begin, from, to, end;  // the columns at which it begins, is whole, is not whole any more, and ends

    explicit ShapeRows(const PixelRect& area) : _area(area) {
        for (size_t i = 0; i < Count(); ++i) {
            whole0[i] = Floats{} + float(area.x0);
            none0[i] = whole0[i] - 1;
            none1[i] = Floats{} + float(area.x1);
            whole1[i] = none1[i] - 1;
            fade0[i] = fade1[i] = most[i] = Floats{} + 1;
        }
    }

    /// Takes away what lies beyond an edge; false if nothing is left.
    bool Cut(Vec2 p, Vec2 q) {
        const Vec2 way = q - p;
        const float length = way.Magnitude();
        if (length < 0.01f) return true;                                                // two corners in one place
        const float a = -way.y / length, b = way.x / length, d = -(a * p.x + b * p.y);  // a x + b y + d: how far inside a point lies
        const float left = float(_area.x0) + 0.5f, right = float(_area.x1) - 0.5f, top = float(_area.y0) + 0.5f,
                    bottom = float(_area.y1) - 0.5f;
        if (a * (a > 0 ? left : right) + b * (b > 0 ? top : bottom) + d >= 0.5f) return true;
        if (a * (a > 0 ? right : left) + b * (b > 0 ? bottom : top) + d <= -0.5f) return false;
        const float inside = a * 0.5f + b * top + d;  // of the first row's column 0
        if (std::fabs(a) < 1e-4f) {
            EachRow(p, q, [&](size_t i, Floats y, Ints isBeside) { most[i] = Least(most[i], isBeside ? most[i] : inside + b * y + 0.5f); });
            return true;
        }
        const float wide = 1 / a, first = (0.5f - inside) * wide, step = -b * wide;
        const Floats fade = Floats{} + std::fabs(a);
        if (a > 0)
            EachRow(p, q, [&](size_t i, Floats y, Ints isBeside) {
                const Floats whole = isBeside ? Floats{} - 1e9f : first + step * y;
                fade0[i] = whole > whole0[i] ? fade : fade0[i];
                whole0[i] = Most(whole0[i], whole);
                none0[i] = Most(none0[i], whole - wide);
            });
        else
            EachRow(p, q, [&](size_t i, Floats y, Ints isBeside) {
                const Floats whole = isBeside ? Floats{} + 1e9f : first + step * y;
                fade1[i] = whole < whole1[i] ? fade : fade1[i];
                whole1[i] = Least(whole1[i], whole);
                none1[i] = Least(none1[i], whole - wide);
            });
        return true;
    }

    /// When all edges have been cut.
    void Measure() {
        const auto column = [&](Floats x) { return Floored(Least(Most(x, Floats{} + float(_area.x0)), Floats{} + float(_area.x1))); };
        for (size_t i = 0; i < Count(); ++i) {
            begin[i] = column(none0[i] + 0.999f);
            from[i] = column(Most(whole0[i], none0[i]) + 0.999f);
            to[i] = column(Least(whole1[i] + 1, none1[i] + 0.999f));
            end[i] = column(none1[i] + 0.999f);
        }
    }

private:
    size_t Count() const { return size_t(_area.y1 - _area.y0 + lanes - 1) / lanes; }
    /// Those that an edge can touch, and what lies beside them in the same steps.
    template <class Action>
    void EachRow(Vec2 p, Vec2 q, const Action& action) const {
        const auto row = [&](float y) { return int(std::clamp(y - float(_area.y0), 0.f, float(_area.y1 - _area.y0))); };
        const int first = row(std::min(p.y, q.y) - 1), last = row(std::max(p.y, q.y) + 2);
        Floats y = CountFrom(float(first / lanes * lanes));
        for (int i = first / lanes; i * lanes < last; ++i, y += lanes) action(size_t(i), y, (y < float(first)) | (y >= float(last)));
    }

    const PixelRect _area;
};

/// Whether no colour of a shape leaves its range there or in the steps around.
bool StaysInRange(const Painter::Colours& colours, const PixelRect& area) {
    const Vec2 half{float(area.x1 - area.x0) / 2 + lanes, float(area.y1 - area.y0) / 2};
    const Painter::Channels middle = colours.ChannelsAt({float(area.x0) - lanes + half.x, float(area.y0) + half.y});
    bool stays = true;
    for (size_t i = 0; i < 3; ++i) {
        const float reach = std::fabs(colours.slope[i].x) * half.x + std::fabs(colours.slope[i].y) * half.y;
        stays &= middle[i] > reach && middle[i] + reach < 255;
    }
    return stays;
}

class Brush {
public:
    Brush(const Painter& painter, uint32_t* pixels, const PixelRect& tile) : _painter(painter), _pixels(pixels), _tile(tile) {}

    void Paint(const Painter::Command& c) {
        const PixelRect area = c.area.Cut(_tile);
        switch (c.op) {
            case Painter::Op::Box: c.soft > 0 ? SoftBox(c, area) : Box(c, area); break;
            case Painter::Op::Ring: Ring(c, area); break;
            case Painter::Op::Shape: Shape(c, area); break;
            case Painter::Op::Text: Text(c, area); break;
            case Painter::Op::Picture: Picture(c, area); break;
        }
    }

private:
    uint32_t* Row(int y) { return _pixels + size_t(y) * size_t(_painter.Width()); }
    /// Where the step begins in which a column lies.
    int StepAt(int column) const { return column - (column - _tile.x0) % lanes; }

    /// A shadow falls off across and down on its own: one product a pixel.
    void SoftBox(const Painter::Command& c, const PixelRect& area) {
        const float halfWidth = c.w / 2, halfHeight = c.h / 2, centreX = c.x + halfWidth, centreY = c.y + halfHeight;
        const float edge = std::max(c.soft, std::min(c.radius, std::min(halfWidth, halfHeight)) * 0.9f);
        const auto fall = [&](Floats way, float half) {
            const Floats t = Bounded(0.5f - (Most(way, -way) - half + edge - c.soft) / (2 * edge), 1);
            return t * t * (3 - 2 * t);
        };
        const int start = StepAt(area.x0);
        std::array<Halves, TileBrush::width / lanes> across;
        for (int x = start; x < area.x1; x += lanes) {
            const Floats at = CountFrom(float(x));
            const Ints isOutside = (at < float(area.x0)) | (at >= float(area.x1));
            across[size_t(x - start) / lanes] = Twice(isOutside ? Ints{} : Floored(fall(at + 0.5f - centreX, halfWidth) * 255 + 0.5f));
        }
        const Tint tint(c.top);
        for (int y = area.y0; y < area.y1; ++y) {
            const auto down = uint16_t(fall(Floats{} + (float(y) + 0.5f - centreY), halfHeight)[0] * float(Whole(c.top.a)));
            uint32_t* row = Row(y);
            for (int x = start; down && x < area.x1; x += lanes)
                Write(tint.Over(Read(row + x, _tile.x1 - x), across[size_t(x - start) / lanes] * down >> 8), row + x, _tile.x1 - x);
        }
    }

    /// The middle of each row is one plain span; only pixels near the edge ask for their distance to it.
    void Box(const Painter::Command& c, const PixelRect& area) {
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
                from = PixelWithin(std::ceil(centreX - half - 0.5f), area.x0, area.x1);
                to = PixelWithin(std::floor(centreX + half + 0.5f), from, area.x1);
            }
            const auto paintEdge = [&](int first, int last) {
                for (int x = first; x < last; ++x) {
                    const float beyondX = std::fabs(float(x) + 0.5f - centreX) - (halfWidth - radius);
                    const bool isCorner = beyondX > 0 && beyondY > 0;
                    const float distance =
                        (isCorner ? std::sqrt(beyondX * beyondX + beyondY * beyondY) : std::max(beyondX, beyondY)) - radius;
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

    void Ring(const Painter::Command& c, const PixelRect& area) {
        const float outer = c.w, inner = c.h, start = c.radius * 6.2831853f, end = (c.radius + c.turn) * 6.2831853f;
        const Vec2 afterStart{std::cos(start), std::sin(start)}, beforeEnd{-std::cos(end), -std::sin(end)};  // point into the sector
        const auto inside = [](float distance) { return std::clamp(distance + 0.5f, 0.f, 1.f); };
        const auto halfAt = [](float radius, float dy) { return std::sqrt(std::max(0.f, radius * radius - dy * dy)); };
        const uint32_t colour = Pack(c.top);
        for (int y = area.y0; y < area.y1; ++y) {
            uint32_t* row = Row(y);
            const float dy = float(y) + 0.5f - c.y, half = halfAt(outer + 1, dy), hole = inner > 1 ? halfAt(inner - 1, dy) : 0;
            const int end = PixelWithin(c.x + half + 1, area.x0, area.x1);
            // What is whole lies between these two on both sides, or in one run around the middle.
            const float far = halfAt(outer - 1, dy) - 1, near = inner > 0 ? halfAt(inner + 1, dy) + 1 : 0;
            for (int x = PixelWithin(c.x - half - 1, area.x0, area.x1); x < end; ++x) {
                const float at = float(x) + 0.5f - c.x, to = near > 0 && at < 0 ? -near : far;
                if (c.turn >= 1 && far > near && at >= (near > 0 && at >= 0 ? near : -far) && at < to) {
                    const int last = PixelWithin(c.x + to, x + 1, end);
                    Fill(row, x, last, colour, c.top.a);
                    x = last - 1;
                    continue;
                }
                const float dx = float(x) + 0.5f - c.x, square = dx * dx + dy * dy;
                if (std::fabs(dx) < hole - 1) {  // over to its other side
                    x = PixelWithin(c.x + hole - 2, x, end);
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
    void Shape(const Painter::Command& c, const PixelRect& all) {
        const std::span<const Vec2> points = _painter.PointsOf(c);
        const auto [top, bottom] = std::ranges::minmax(points, {}, &Vec2::y);
        const PixelRect area =
            all.Cut({all.x0, PixelWithin(top.y, all.y0, all.y1), all.x1, PixelWithin(std::ceil(bottom.y), all.y0, all.y1)});
        if (area.IsEmpty()) return;
        ShapeRows rows(area);
        for (size_t i = 0; i < points.size(); ++i)
            if (!rows.Cut(points[i], points[i + 1 < points.size() ? i + 1 : 0])) return;
        rows.Measure();

        const Painter::Colours colours = _painter.ColoursOf(c);
        const bool isPlain = colours.slope == Painter::Slope{}, isOpaque = c.top.a == 255 && colours.slope[3] == Vec2{},
                   isTame = StaysInRange(colours, area), isSoft = !c.edge.a;
        std::array<Floats, 4> within, leap;  // how colours grow within a step, and from step to step
        for (size_t i = 0; i < 4; ++i) {
            within[i] = CountFrom(0) * colours.slope[i].x + 0.5f;
            leap[i] = Floats{} + colours.slope[i].x * lanes;
        }
        const Tint plain(c.top);
        for (int y = area.y0; y < area.y1; ++y) {
            const auto of = [i = size_t(y - area.y0)](const auto& each) { return each[i / lanes][i % lanes]; };
            const float most = of(rows.most);
            const int begin = of(rows.begin), end = of(rows.end), from = of(rows.from), to = most < 1 ? from : of(rows.to);
            const float whole0 = of(rows.whole0), whole1 = of(rows.whole1), fade0 = of(rows.fade0), fade1 = of(rows.fade1),
                        none0 = of(rows.none0), none1 = of(rows.none1);
            if (begin >= end || most <= 0) continue;
            int x = StepAt(begin);
            uint32_t* row = Row(y);
            const Painter::Channels start = colours.ChannelsAt({float(x) + 0.5f, float(y) + 0.5f});
            Floats red = within[0] + start[0], green = within[1] + start[1], blue = within[2] + start[2], alpha = within[3] + start[3];
            const auto paint = [&](int last, auto isWhole) {
                for (; x < last; x += lanes) {
                    const Tint tint = isPlain  ? plain
                                      : isTame ? Tint(red, green, blue)
                                               : Tint(Bounded(red, 255), Bounded(green, 255), Bounded(blue, 255));
                    red += leap[0], green += leap[1], blue += leap[2];
                    if (isWhole && isOpaque) {
                        Write(tint.Packed(), row + x, lanes);
                        continue;
                    }
                    Floats part = Bounded(alpha - 0.5f, 255) * (256 / 255.f);
                    alpha += leap[3];
                    if (!isWhole) {
                        const Floats at = CountFrom(float(x));
                        const Floats left = Least(1 + (at - whole0) * fade0, at - none0),
                                     right = Least(1 + (whole1 - at) * fade1, none1 - at);
                        const Floats cover = Bounded(Least(left, right), most);
                        part *= isSoft ? cover : cover >= 0.5f ? Floats{} + 1 : Floats{};
                    }
                    const int left = isWhole ? lanes : _tile.x1 - x;
                    Write(tint.Over(Read(row + x, left), Twice(Floored(part + 0.5f))), row + x, left);
                }
            };
            const int firstWhole = StepAt(from + lanes - 1), lastWhole = StepAt(to);
            if (firstWhole < lastWhole) {
                paint(firstWhole, std::false_type());
                paint(lastWhole, std::true_type());
            }
            paint(end, std::false_type());
        }
    }

    void Text(const Painter::Command& c, const PixelRect& area) {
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

    void Picture(const Painter::Command& c, const PixelRect& area) {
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

    const Painter& _painter;
    uint32_t* _pixels;
    const PixelRect _tile;
};
