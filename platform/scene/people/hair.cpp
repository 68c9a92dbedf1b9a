#include "platform/scene/people/hair.h"

#include <array>
#include <map>
#include <utility>

namespace Platform::People {
namespace {

constexpr float shaved[] = {9.4f, 9, 6, 2.5f, -4, -7, -7, -7, -4, 2.5f, 6, 9};

constexpr HairStyle styles[2][styleCount] = {
    {
        {.010f, .004f, 0, false, {9.2f, 8.8f, 6.2f, 2.5f, -4, -8, -8, -8, -4, 2.5f, 6.2f, 8.6f}, {}},  // cropped
        {.016f, .034f, 0, false, {8.6f, 11, 7, 2, -5, -9, -9, -9, -5, 1, 4.5f, 6.8f}, {}},             // swept aside
        {.009f, .036f, 0, true, {9.6f, 11, 12.2f, 12, 11, 9.5f, 8.5f, 9.5f, 11, 12, 11, 9.6f}, {}},    // shaved but for the top
        {.014f, .012f, .22f, false, {11.4f, 11, 8, .5f, -12, -17, -18, -17, -12, .5f, 8, 11}, {}},     // to the nape, combed back
        {.046f, .01f, -.1f, false, {9.6f, 9, 6, -1, -6, -8, -8, -8, -6, -1, 6, 9}, {}},                // a round mane
        {.003f,
         0,
         0,
         true,
         {17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17},
         {{{{0, .125f, .1f}, .034f, {0, .185f, .15f}, .007f},
           {{0, .15f, .06f}, .036f, {0, .232f, .095f}, .007f},
           {{0, .162f, .01f}, .036f, {0, .254f, .022f}, .007f},
           {{0, .155f, -.045f}, .036f, {0, .246f, -.06f}, .007f},
           {{0, .12f, -.095f}, .036f, {0, .2f, -.145f}, .007f},
           {{0, .06f, -.13f}, .034f, {0, .115f, -.205f}, .007f}}}},                                // spikes
        {.005f, 0, 0, false, {9.8f, 9.4f, 6.6f, 2.5f, -3, -6, -6, -6, -3, 2.5f, 6.6f, 9.4f}, {}},  // a few millimetres
        {.018f, .026f, .12f, false, {10, 11.4f, 5, -8, -11, -12, -12, -12, -10, -6, 3, 7}, {}},    // to the jaw, parted
        {.009f,
         .01f,
         0,
         true,
         {9.8f, 11, 12.2f, 12, 11, 9.5f, 8.5f, 9.5f, 11, 12, 11, 9.8f},
         {{{{0, .15f, -.06f}, .046f, {0, .2f, -.085f}, .05f}}}},                    // a knot on top
        {.003f, 0, 0, true, {17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17}, {}},  // shaved
    },
    {
        {.016f, .01f, .26f, false, {11, 9.4f, 3, -21, -27, -30, -31, -30, -27, -21, 1, 8}, {}},          // long, parted
        {.02f, .006f, .12f, false, {5, 4.8f, 2.5f, -13, -13, -12, -12, -12, -13, -13, 2.5f, 4.8f}, {}},  // a bob with a fringe
        {.010f,
         .008f,
         0,
         false,
         {10.3f, 9.5f, 6, 1.5f, -4, -7, -8, -7, -4, 1.5f, 4, 7.4f},
         {{{{0, .1f, -.165f}, .048f, {0, .05f, -.235f}, .058f}, {{0, .05f, -.235f}, .058f, {.012f, -.31f, -.19f}, .018f}}}},  // a tail
        {.016f, .016f, 0, false, {6, 10, 7, -1, -6, -9, -10, -9, -6, -3, .5f, 3}, {}},  // short, over one brow
        {.012f,
         .006f,
         0,
         false,
         {5.6f, 5.2f, 3.5f, -1, -5, -7, -7, -7, -5, -1, 3.5f, 5.2f},
         {{{{.11f, .15f, -.04f}, .056f, {.122f, .165f, -.045f}, .05f},
           {{-.11f, .15f, -.04f}, .056f, {-.122f, .165f, -.045f}, .05f}}}},                            // two buns
        {.016f, .018f, .2f, true, {8.6f, 10.5f, 10.5f, 9.5f, 7, -10, -20, -25, -26, -22, -4, 4}, {}},  // all to one side
        {.012f, .012f, 0, false, {8.8f, 8.4f, 5.6f, 1.5f, -4, -8, -8, -8, -4, 1.5f, 5.6f, 8.2f}, {}},  // cropped
        {.012f,
         .006f,
         0,
         false,
         {9.6f, 8.4f, 5, 0, -5, -8, -9, -8, -5, 0, 5, 8.4f},
         {{{{.135f, -.02f, -.05f}, .046f, {.16f, -.17f, -.01f}, .036f},
           {{.16f, -.17f, -.01f}, .036f, {.15f, -.31f, .02f}, .014f},
           {{-.135f, -.02f, -.05f}, .046f, {-.16f, -.17f, -.01f}, .036f},
           {{-.16f, -.17f, -.01f}, .036f, {-.15f, -.31f, .02f}, .014f}}}},  // two braids
        {.010f,
         .006f,
         0,
         false,
         {5.4f, 5, 3.5f, 1, -4, -7, -8, -7, -4, 1, 3.5f, 5},
         {{{{0, .16f, -.1f}, .05f, {0, .19f, -.18f}, .058f},
           {{0, .19f, -.18f}, .058f, {.01f, -.12f, -.25f}, .02f}}}},                                 // a high tail and a fringe
        {.009f, .036f, 0, true, {9.6f, 11, 12.2f, 12, 11, 9.5f, 8.5f, 9.5f, 11, 12, 11, 9.6f}, {}},  // shaved but for the top
    }};

/// Strands around the head in rows from the crown to the edge: four corners each, two of them above.
constexpr int columns = 60, rows = 9;
using Shell = std::array<std::array<std::array<Vec3, 4>, rows>, columns>;

Shell MakeShell(const HairStyle& style, bool isStubble) {
    const auto edge = [&](float turn) {
        const float at = (turn < 0 ? turn + 360 : turn) / 30;
        const size_t i = size_t(at) % 12;
        const float t = at - std::floor(at), s = t * t * (3 - 2 * t);
        const float* edges = isStubble ? shaved : style.edge.data();
        return (edges[i] + (edges[(i + 1) % 12] - edges[i]) * s) * 0.01f;
    };
    const float off = isStubble ? 0.002f : style.off, lift = isStubble ? 0 : style.lift, r = 0.152f + off, high = 0.155f + off * 1.15f,
                middle = 0.022f;
    const auto at = [&](float turn, float low, float part) {  // over the skull, then straight down
        const float arc = low >= middle ? std::acos(std::clamp((low - middle) / high, -1.f, 1.f)) : 1.5708f,
                    hang = std::max(0.f, middle - low);
        const float whole = arc * high + hang, way = whole * part, angle = std::min(way / high, arc),
                    down = std::max(0.f, way - arc * high);
        const float wide =
            style.wide > 0 ? style.wide * std::sin(std::min(down / 0.2f, 1.f) * 1.5708f) : (style.wide - 0.12f) * down / 0.1f;
        const float out = r * std::sin(angle) * (1 + wide) + 0.002f, front = std::max(0.f, std::cos(turn * degree)),
                    more = lift * front * std::sin(std::min(part, 0.8f) * 1.9635f);
        return Vec3{out * std::sin(turn * degree), middle + high * std::cos(angle) - down + more,
                    -0.014f + (out + more * 0.5f) * std::cos(turn * degree)};
    };
    const auto cut = [&](float turn) {
        return edge(std::remainder(turn, 360.f)) + (isStubble ? 0 : 0.003f * std::sin(turn * 0.31f) + 0.002f * std::sin(turn * 0.47f));
    };
    Shell shell;
    for (int c = 0; c < columns; ++c) {
        const float from = 180 + float(c) * 360 / columns, to = from + 360.f / columns * 1.3f, a = cut(from), b = cut(to);
        for (int row = 0; row < rows; ++row) {
            const float top = float(row) / rows, low = std::min(1.f, (float(row) + 1.25f) / rows);
            shell[size_t(c)][size_t(row)] = {at(from, a, top), at(to, b, top), at(to, b, low), at(from, a, low)};
        }
    }
    return shell;
}

/// There are few styles, and each is drawn in every frame.
const Shell& ShellOf(const HairStyle& style, bool isStubble) {
    thread_local std::map<std::pair<const HairStyle*, bool>, Shell> made;
    const auto found = made.find({&style, isStubble});
    return found != made.end() ? found->second : made.emplace(std::pair(&style, isStubble), MakeShell(style, isStubble)).first->second;
}

}  // namespace

void PaintHair(Solids& solids, const NearHead& head, const HairStyle& style, bool behind, bool isStubble) {
    const Shell& shell = ShellOf(style, isStubble);
    const bool isCloth = head.hat.a > 0;
    const Rgba colour = isStubble ? head.hair.Mixed(head.skin, 0.5f).Darker(0.25f) : head.hair;
    for (int c = 0; c < columns; ++c) {
        const float round = std::sin((183 + float(c) * 360 / columns) * degree);
        const float strand = isCloth ? 0 : 0.045f * std::sin(float(c) * 2.3f) + 0.04f * std::sin(float(c) * 5.1f);
        for (int row = 0; row < rows; ++row) {
            const float top = float(row) / rows, low = std::min(1.f, (float(row) + 1.25f) / rows);
            const auto& local = shell[size_t(c)][size_t(row)];
            const std::array corners{head(local[0]), head(local[1]), head(local[2]), head(local[3])};
            const Vec2 p = solids.At(corners[3]), q = solids.At(corners[1]), s = solids.At(corners[2]);
            if (((q.x - p.x) * (s.y - p.y) - (q.y - p.y) * (s.x - p.x) > 0) != behind) continue;
            const auto light = [&](float part) {  // from the upper left of the picture; a band shines
                const float away = part - 0.42f - 0.05f * std::sin(float(c) * 1.7f),
                            band = std::exp(-away * away * 130) * 0.55f * std::max(0.f, 0.7f + 0.5f * round);
                return behind ? 0.45f : 1.08f + 0.3f * round - 0.42f * part + (isStubble || isCloth ? 0 : band) + strand * (0.3f + part);
            };
            solids.Lit(corners, colour, light(top), light(low));
        }
    }
}

const HairStyle capShape{.019f, .006f, 0, false, {7.8f, 7.8f, 6.6f, 4.5f, 1, -2, -3, -2, 1, 4.5f, 6.6f, 7.8f}, {}},
    hoodShape{.026f, .014f, .1f, false, {10.5f, 8, -9, -20, -22, -22, -22, -22, -22, -20, -9, 8}, {}};
const HairStyle& StyleOf(bool isWoman, uint8_t style) { return styles[isWoman][size_t(std::max<uint8_t>(style, 1) - 1) % styleCount]; }

std::span<const Lock> HairFromAfar(bool isWoman, uint8_t style) {
    static const auto all = [] {
        std::array<std::array<std::pair<std::array<Lock, 7>, size_t>, styleCount>, 2> made{};
        for (size_t woman = 0; woman < 2; ++woman)
            for (size_t i = 0; i < styleCount; ++i) {
                auto& [tubes, count] = made[woman][i];
                const HairStyle& s = styles[woman][i];
                const float low = s.edge[6] * 0.01f;
                if (s.edge[0] < 16)
                    tubes[count++] = s.isShaved
                                         ? Lock{{0, .115f, .045f}, .085f, {0, .095f, -.075f}, .09f}
                                         : Lock{{0, .066f + s.lift * .3f, -.038f}, .148f + s.off * .7f, {0, 0, -.062f}, .12f + s.off};
                if (low < -0.1f) tubes[count++] = {{0, 0, -.085f}, .108f, {0, low + .05f, -.12f}, .07f};  // what falls behind
                for (const auto& extra : s.extras)
                    if (extra.ra > 0) tubes[count++] = extra;
            }
        return made;
    }();
    const auto& [tubes, count] = all[isWoman][size_t(std::max<uint8_t>(style, 1) - 1) % styleCount];
    return {tubes.data(), count};
}

}  // namespace Platform::People
