#include "platform/paint/tile_brush.h"

#include <cstring>
#include <type_traits>

#include "platform/paint/pictures.h"

namespace Platform {
namespace {

uint32_t Pack(Rgba c) { return 0xFF000000u | uint32_t(c.r) << 16 | uint32_t(c.g) << 8 | c.b; }
/// From 0 to 255, to 0 to 256: then a shift can divide.
uint32_t Whole(uint32_t alpha) { return alpha + (alpha >> 7); }
uint32_t Cover(float part, uint32_t alpha) { return uint32_t(std::min(std::max(0.f, part), 1.f) * float(Whole(alpha)) + 0.5f); }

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

namespace Narrow {
constexpr int lanes = 4;
#include "platform/paint/strokes.h"
}  // namespace Narrow

#if defined(__x86_64__) && !defined(__clang__)
#define HAS_WIDE_STROKES
#pragma GCC push_options
#pragma GCC target("avx2")
namespace Wide {
constexpr int lanes = 8;
#include "platform/paint/strokes.h"
}  // namespace Wide
#pragma GCC pop_options
#endif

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
#ifdef HAS_WIDE_STROKES
    static const bool isWide = __builtin_cpu_supports("avx2");
    if (isWide) return Wide::Brush(_painter, _pixels, _tile).Paint(c);
#endif
    Narrow::Brush(_painter, _pixels, _tile).Paint(c);
}

}  // namespace Platform
