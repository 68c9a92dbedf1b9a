#include "platform/scene/person.h"

#include <array>

#include "platform/paint/painter.h"

namespace Platform {
namespace {

constexpr float degree = 0.0174533f;

/// What hair is like: how far it stands off, how much more above the brow, how wide it hangs; whether it is shaved up to the hair on top;
/// where its edge is (in centimetres from the middle of the head: the eyes are at 0, ears reach from -4 to 3, the chin is at -18) from the
/// nose to the right and all around, each 30 degrees further; and tails, buns and spikes.
struct HairStyle {
    float off, lift, wide;
    bool isShaved;
    std::array<float, 12> edge;  // 0 30 60 90 120 150 180 -150 -120 -90 -60 -30
    std::array<Lock, 6> extras;
};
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
           {{0, .06f, -.13f}, .034f, {0, .115f, -.205f}, .007f}}}},  // spikes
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
    }};

/// The skin of a head by its height: how wide it is there, and how far ahead its middle lies.
struct Ring {
    float y, radius, ahead;
};
constexpr Ring rings[] = {{.176f, .0f, -.015f},  {.165f, .06f, -.015f}, {.14f, .097f, -.015f},  {.1f, .13f, -.015f},  {.025f, .15f, -.014f},
                          {-.04f, .139f, .002f}, {-.09f, .112f, .026f}, {-.135f, .083f, .042f}, {-.17f, .046f, .05f}, {-.187f, .0f, .05f}};

Ring RingAt(float y) {
    size_t i = 0;
    while (i + 2 < std::size(rings) && rings[i + 1].y > y) ++i;
    const float t = std::clamp((rings[i].y - y) / (rings[i].y - rings[i + 1].y), 0.f, 1.f);
    return {y, rings[i].radius + (rings[i + 1].radius - rings[i].radius) * t, rings[i].ahead + (rings[i + 1].ahead - rings[i].ahead) * t};
}
/// A point of the face, some way off it.
Vec3 OnFace(Vec2 p, float off = 0) {
    const Ring ring = RingAt(p.y);
    return {p.x, p.y, ring.ahead + off + std::sqrt(std::max(0.f, ring.radius * ring.radius - p.x * p.x))};
}

/// Draws on the face, in centimetres from between the eyes.
struct Brush {
    Solids& solids;
    const NearHead& head;
    float off = 0;

    Vec2 At(Vec2 p) const { return solids.At(head(OnFace(p * 0.01f, off))); }
    void Fill(std::span<const Vec2> shape, Rgba top, Rgba bottom) const {
        std::array<Vec2, 24> points;
        Vec2 high = shape[0], low = shape[0];
        float area = 0;
        for (size_t i = 0; i < shape.size(); ++i) {
            points[i] = At(shape[i]);
            if (shape[i].y > high.y) high = shape[i];
            if (shape[i].y < low.y) low = shape[i];
        }
        for (size_t i = 0; i < shape.size(); ++i) {
            const Vec2 a = points[i], b = points[(i + 1) % shape.size()];
            area += a.x * b.y - a.y * b.x;
        }
        if (area > -0.3f) return;  // it looks away
        solids.painter.Shape({points.data(), shape.size()}, top, bottom, At(high), At(low));
    }
    void Fill(std::span<const Vec2> shape, Rgba colour) const { Fill(shape, colour, colour); }
    /// A stroke that bows at its middle and is as thick there as said.
    void Stroke(Vec2 a, Vec2 middle, Vec2 b, float thick, Rgba colour, float end = 0.25f) const {
        std::array<Vec2, 18> points;
        for (size_t i = 0; i < 9; ++i) {
            const float t = float(i) / 8, s = 1 - t, half = thick / 2 * (end + (1 - end) * 4 * t * s);
            const Vec2 p = a * (s * s) + (middle * 2 - (a + b) * 0.5f) * (2 * s * t) + b * (t * t);
            points[i] = p + Vec2{0, half};
            points[17 - i] = p - Vec2{0, half};
        }
        for (size_t i = 0; i < 8; ++i) Fill(std::array{points[i], points[i + 1], points[16 - i], points[17 - i]}, colour);
    }
};

/// What a feeling does to a face, in centimetres: the inner and outer ends of brows, how far eyes are open above and below, the corners of
/// the mouth and how far it is open.
struct Mien {
    float inner, outer, top, bottom, corner, open;
};
constexpr Mien miens[] = {
    /* Calm    */ {0, 0, 1.3f, 0.9f, 0.12f, 0},
    /* Angry   */ {-1.0f, 0.55f, 0.8f, 0.62f, -0.45f, 0.35f},
    /* Hurt    */ {0.95f, -0.5f, 0.62f, 0.5f, -0.65f, 0.75f},
    /* Smiling */ {0.3f, 0.3f, 1.2f, 0.55f, 0.85f, 0.7f},
};

void PaintFace(Solids& solids, const NearHead& head) {
    Mien mien = miens[size_t(head.feeling)];
    mien.top -= (mien.top + mien.bottom * 0.8f) * head.blink;
    const Brush brush{solids, head};
    const float woman = head.isWoman ? 1.f : 0.f;
    const Rgba dark{0x20161C}, shade = head.skin.Mixed(0x7A2E2E, 0.35f).Darker(0.12f), brows = head.hair.Mixed(0x2A1C1C, 0.55f);
    for (const float side : {1.f, -1.f}) {
        const auto at = [&](float x, float y) { return Vec2{(5.2f + x) * side, -0.3f + y}; };  // from the middle of the eye, outwards
        const auto fill = [&](std::span<Vec2> shape, Rgba top, Rgba bottom) {
            if (side < 0) std::reverse(shape.begin(), shape.end());
            brush.Fill(shape, top, bottom);
        };
        const float half = 2.4f + 0.15f * woman;
        const auto lid = [&](float x, bool isTop) {  // the curves of the lids; the outer corner is higher
            const float t = std::clamp(x / half, -1.f, 1.f), bow = 1 - t * t * (isTop ? 0.9f + 0.1f * t : 1);
            return 0.22f * t + (isTop ? (mien.top + 0.15f * woman * (1 - head.blink)) * std::pow(std::max(0.f, bow), 0.75f)
                                      : -mien.bottom * std::max(0.f, bow));
        };
        std::array<Vec2, 18> eye;
        for (size_t i = 0; i < 9; ++i) {
            const float x = half * (float(i) / 4 - 1);
            eye[i] = at(x, lid(x, true));
            eye[17 - i] = at(x, lid(x, false));
        }
        std::array<Vec2, 18> socket;  // a shade around it
        for (size_t i = 0; i < 18; ++i) socket[i] = Vec2{5.2f * side, -0.2f} + (eye[i] - Vec2{5.2f * side, -0.3f}) * 1.35f;
        fill(socket, shade.Faded(0.34f), shade.Faded(0.05f));
        fill(eye, 0xD5DCE8, 0xFBFCFF);
        const auto disc = [&](float radius, float x, float y, Rgba top, Rgba bottom) {
            std::array<Vec2, 16> points;
            for (size_t i = 0; i < 16; ++i) {
                const float a = float(i) * 0.3927f, px = x + radius * std::sin(a);
                points[i] = at(px, std::clamp(y + radius * std::cos(a), lid(px, false), lid(px, true)));
            }
            fill(points, top, bottom);
        };
        disc(1.2f, -0.1f, 0.1f, 0x123A52, 0x4FB4D8);
        disc(0.57f, -0.1f, 0.1f, 0x0A1018, 0x0A1018);
        disc(0.3f, -0.1f - 0.42f * side, 0.52f, 0xFFFFFF, 0xFFFFFF);
        const auto stroke = [&](Vec2 a, Vec2 middle, Vec2 b, float thick, Rgba colour, float end = 0.25f) {
            if (side > 0)
                brush.Stroke(a, middle, b, thick, colour, end);
            else
                brush.Stroke(b, middle, a, thick, colour, end);
        };
        stroke(at(-half, lid(-half, true)), at(0.2f, lid(0, true) + 0.08f),
               at(half + 0.35f * woman, lid(half, true) + 0.1f + 0.35f * woman), 0.42f + 0.2f * woman, dark, 0.45f);
        stroke(at(-half * 0.6f, lid(-half * 0.6f, false)), at(0.3f, lid(0.3f, false)), at(half, lid(half, false)), 0.14f,
               shade.Darker(0.2f).Faded(0.8f));
        stroke(at(-half * 0.8f, 1.5f), at(0.2f, 2.0f - 0.2f * (1 - mien.top)), at(half, 1.3f), 0.16f, shade.Faded(0.6f));
        stroke(at(-2.5f, 2.95f + mien.inner), at(0.5f, 3.75f + (mien.inner + mien.outer) * 0.5f), at(2.9f, 2.95f + mien.outer),
               0.72f - 0.2f * woman, brows, 0.4f);
        if (head.feeling == Feeling::Smiling || woman > 0) {
            std::array<Vec2, 12> cheek;
            for (size_t i = 0; i < 12; ++i)
                cheek[i] = at(0.9f + 2.0f * std::sin(float(i) * 0.5236f), -4 + 1.2f * std::cos(float(i) * 0.5236f));
            fill(cheek, Rgba(0xFF5A6E, 0.16f), Rgba(0xFF5A6E, 0.05f));
        }
    }
    // The nose: a bridge in the light, a side in the shade, and what is under it.
    brush.Fill(std::array<Vec2, 4>{Vec2{0.55f, 1}, {1.35f, -5.2f}, {0.2f, -5.5f}, {0.1f, 1}}, shade.Faded(0.05f), shade.Faded(0.6f));
    brush.Fill(std::array<Vec2, 4>{Vec2{-0.5f, 0.6f}, {0.15f, 0.6f}, {0.25f, -4.8f}, {-0.65f, -4.8f}}, head.skin.Lighter(0.4f).Faded(0.1f),
               head.skin.Lighter(0.5f).Faded(0.65f));
    brush.Stroke({-1.2f, -5.4f}, {0, -5.85f}, {1.2f, -5.4f}, 0.34f, shade.Darker(0.25f), 0.5f);

    // The mouth.
    const Rgba lips = head.skin.Mixed(head.isWoman ? 0xB5213F : 0x9A4A44, head.isWoman ? 0.62f : 0.42f);
    const float wide = 2.35f + 0.5f * std::max(0.f, mien.corner) + 0.1f * woman, y = -9.3f, corner = y + mien.corner;
    const auto middle = [&](float shift) { return Vec2{0, y + shift - mien.corner * 0.15f}; };
    brush.Stroke({-wide * 0.9f, corner}, middle(0.32f + mien.open * 0.3f), {wide * 0.9f, corner}, 0.62f + 0.2f * woman, lips.Darker(0.16f),
                 0.2f);
    brush.Stroke({-wide * 0.8f, corner - 0.1f}, middle(-0.55f - mien.open * 0.9f), {wide * 0.8f, corner - 0.1f}, 0.8f + 0.25f * woman,
                 lips.Lighter(0.1f), 0.1f);
    if (mien.open > 0) {
        brush.Stroke({-wide * 0.92f, corner}, middle(-0.1f - mien.open * 0.3f), {wide * 0.92f, corner}, 0.2f + mien.open * 1.1f, 0x3A0E18,
                     0.1f);
        brush.Stroke({-wide * 0.75f, corner - 0.02f}, middle(0.02f), {wide * 0.75f, corner - 0.02f}, 0.2f + mien.open * 0.5f, 0xF6F4F2,
                     0.1f);
    } else {
        brush.Stroke({-wide, corner}, middle(-0.12f), {wide, corner}, 0.2f, lips.Darker(0.6f), 0.5f);
    }
    brush.Stroke({-1.3f, -11.2f}, {0, -11.5f}, {1.3f, -11.2f}, 0.3f, shade.Faded(0.5f));
    if (head.feeling == Feeling::Hurt) {  // a cut over a brow, and blood from it
        brush.Fill(std::array<Vec2, 4>{Vec2{4.6f, 4.9f}, {6.6f, 3.7f}, {6.4f, 3.4f}, {4.4f, 4.5f}}, 0xB0142C);
        brush.Fill(std::array<Vec2, 4>{Vec2{6, 4}, {6.5f, 3.8f}, {7.6f, -2.2f}, {7.2f, -2.4f}}, Rgba(0xB0142C, 0.9f), Rgba(0xB0142C, 0.3f));
        brush.Fill(std::array<Vec2, 5>{Vec2{-7.5f, -3}, {-5, -3.4f}, {-4.6f, -5}, {-6.4f, -6}, {-8, -5}}, Rgba(0x6A2A6A, 0.3f),
                   Rgba(0x6A2A6A, 0.12f));
    }
}

/// Where a beard lies: its upper edge and its lower one, from the ear to the middle of the mouth and chin.
struct Beard {
    std::array<float, 5> top, bottom;  // at 90, 68, 45, 22 and 0 degrees; none where both are the same
    float off, thick;
    bool hasMoustache;
};
constexpr Beard beards[] = {
    {{-1, -6, -8.5f, -10.8f, -11.2f}, {-6, -12.5f, -15.5f, -17.5f, -18}, 0.002f, 0.36f, true},  // stubble
    {{-1, -6, -8.5f, -10.8f, -11.2f}, {-6.5f, -13.5f, -17, -19.5f, -20.2f}, 0.011f, 1, true},   // full
    {{0, 0, 0, -11, -11.4f}, {0, 0, 0, -18.5f, -20}, 0.012f, 1, true},                          // at the chin
    {{0, 0, 0, 0, 0}, {0, 0, 0, 0, 0}, 0.008f, 1, true},                                        // a moustache alone
};

void PaintBeard(Solids& solids, const NearHead& head) {
    const Beard& beard = beards[(head.beard - 1) % std::size(beards)];
    const Rgba colour = beard.thick < 1 ? head.skin.Mixed(0x33241F, beard.thick) : head.hair.Mixed(0x2A1C1C, 0.25f);
    const auto at = [&](float turn, float y) {  // below the chin it hangs
        const Ring ring = RingAt(std::max(y, -16.f) * 0.01f);
        const float r = ring.radius * (y < -16 ? 1 - (-16 - y) * 0.09f : 1) + beard.off;
        return head({r * std::sin(turn * degree), y * 0.01f, ring.ahead + r * std::cos(turn * degree)});
    };
    constexpr float turns[] = {90, 68, 45, 22, 0};
    for (const float side : {1.f, -1.f})
        for (size_t i = 0; i < 4; ++i)
            for (int k = 0; k < 3; ++k) {
                if (beard.top[i + 1] == beard.bottom[i + 1]) continue;
                const size_t a = beard.top[i] == beard.bottom[i] ? i + 1 : i;
                const float from = a == i ? turns[i] : turns[i + 1] + 9;
                const auto y = [&](size_t n, int row) { return beard.top[n] + (beard.bottom[n] - beard.top[n]) * float(row) / 3; };
                std::array corners{at(from * side, y(a, k)), at((turns[i + 1] - 2) * side, y(i + 1, k)),
                                   at((turns[i + 1] - 2) * side, y(i + 1, k + 1) - 0.2f), at(from * side, y(a, k + 1) - 0.2f)};
                if (side < 0) std::swap(corners[0], corners[1]), std::swap(corners[2], corners[3]);
                const Vec2 p = solids.At(corners[0]), q = solids.At(corners[1]), r = solids.At(corners[2]);
                if ((q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x) < 0) continue;
                const float light = 1.05f - 0.22f * float(k) - 0.12f * side * std::sin(turns[i] * degree);
                solids.Lit(corners, colour, light, light - 0.22f);
            }
    if (!beard.hasMoustache) return;
    const Brush brush{solids, head, 0.006f};
    for (const float side : {1.f, -1.f}) {
        const Vec2 a{0.1f * side, -7.2f}, b{3.3f * side, -9.6f}, middle{1.7f * side, -7.9f};
        brush.Stroke(side > 0 ? a : b, middle, side > 0 ? b : a, 1.1f, colour, 0.45f);
    }
}

void PaintGlasses(Solids& solids, const NearHead& head) {
    const Brush brush{solids, head, 0.014f};
    const Rgba frame = head.glasses == 1 ? 0xE8EEF6 : 0x1A1E28;
    for (const float side : {1.f, -1.f}) {
        std::array<Vec2, 20> rim, glass;
        for (size_t i = 0; i < 20; ++i) {
            const float a = float(i) * 0.31416f, x = std::sin(a), y = std::cos(a);
            const Vec2 shape = head.glasses == 1   ? Vec2{2.9f * x, 2.7f * y}  // round, square, or drawn out
                               : head.glasses == 2 ? Vec2{3.2f * std::copysign(std::pow(std::fabs(x), 0.45f), x),
                                                          2.1f * std::copysign(std::pow(std::fabs(y), 0.45f), y)}
                                                   : Vec2{3.5f * x, 2.5f * y - 0.5f * std::fabs(x) * (y > 0 ? 0.f : 1.f) - 0.5f};
            rim[i] = Vec2{4.7f * side, -0.3f} + shape;
            glass[i] = Vec2{4.7f * side, -0.3f} + shape * (head.glasses == 1 ? 0.86f : 0.88f);
        }
        if (head.glasses == 3) {
            brush.Fill(rim, 0xC9A24A);
            brush.Fill(glass, 0x1B2234, 0x7A4F8E);
        } else {
            for (size_t i = 0; i < 20; ++i) {
                const size_t next = (i + 1) % 20;
                brush.Fill(std::array{rim[i], rim[next], glass[next], glass[i]}, frame);
            }
            brush.Fill(glass, Rgba(0xBFE8FF, 0.3f), Rgba(0xBFE8FF, 0.08f));
        }
        brush.Fill(std::array{Vec2{4.7f * side - 1.6f, 1.1f}, Vec2{4.7f * side - 0.7f, 1.3f}, Vec2{4.7f * side - 1.4f, -1.3f},
                              Vec2{4.7f * side - 2.1f, -1.1f}},
                   Rgba(0xFFFFFF, 0.4f), Rgba(0xFFFFFF, 0.05f));
        const Vec3 hinge = head({.08f * side, .0f, .118f}), ear = head({.152f * side, .005f, 0});
        if (solids.Depth(hinge) < solids.Depth(head({0, 0, .05f}))) solids.Line(hinge, ear, 0.008f, frame);
    }
    brush.Stroke({-2.0f, 0.4f}, {0, 0.9f}, {2.0f, 0.4f}, 0.35f, frame, 0.9f);
}

/// The shell of hair, from the crown to its edge; what looks away is seen from within.
void PaintHair(Solids& solids, const NearHead& head, const HairStyle& style, bool behind, bool isStubble = false) {
    constexpr int columns = 60, rows = 9;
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
    const Rgba colour = isStubble ? head.hair.Mixed(head.skin, 0.5f).Darker(0.25f) : head.hair;
    for (int c = 0; c < columns; ++c) {
        const float from = 180 + float(c) * 360 / columns, to = from + 360.f / columns * 1.3f, round = std::sin((from + 3) * degree);
        const auto cut = [&](float turn) {
            return edge(std::remainder(turn, 360.f)) + (isStubble ? 0 : 0.003f * std::sin(turn * 0.31f) + 0.002f * std::sin(turn * 0.47f));
        };
        const float a = cut(from), b = cut(to);
        const float strand = 0.045f * std::sin(float(c) * 2.3f) + 0.04f * std::sin(float(c) * 5.1f);
        for (int row = 0; row < rows; ++row) {
            const float top = float(row) / rows, low = std::min(1.f, (float(row) + 1.25f) / rows);
            const std::array corners{head(at(from, a, top)), head(at(to, b, top)), head(at(to, b, low)), head(at(from, a, low))};
            const Vec2 p = solids.At(corners[3]), q = solids.At(corners[1]), s = solids.At(corners[2]);
            if (((q.x - p.x) * (s.y - p.y) - (q.y - p.y) * (s.x - p.x) > 0) != behind) continue;
            const auto light = [&](float part) {  // from the upper left of the picture; a band shines
                const float away = part - 0.42f - 0.05f * std::sin(float(c) * 1.7f),
                            band = std::exp(-away * away * 130) * 0.55f * std::max(0.f, 0.7f + 0.5f * round);
                return behind ? 0.45f : 1.08f + 0.3f * round - 0.42f * part + (isStubble ? 0 : band) + strand * (0.3f + part);
            };
            solids.Lit(corners, colour, light(top), light(low));
        }
    }
}

std::array<Ball, 5> Skull(const NearHead& head) {
    const float jaw = head.isWoman ? 0.012f : 0.03f;
    const float s = head.size;
    return {Ball{head({0, .025f, -.015f}), .151f * s},
            {head({.022f, -.045f, .008f}), .118f * s},
            {head({-.022f, -.045f, .008f}), .118f * s},
            {head({jaw, -.12f, .052f}), .06f * s},
            {head({-jaw, -.12f, .052f}), .06f * s}};
}

/// Roughly what hair covers, for what is behind it and for the line around it.
std::array<Ball, 2> Scalp(const NearHead& head, const HairStyle& style) {
    const float r = (0.152f + style.off) * head.size;
    if (style.isShaved)
        return {Ball{head({0, 0.03f, -0.014f}), 0.15f * head.size},
                {head({0, 0.068f + style.lift * 0.5f, 0.005f}), std::min(r * 0.86f, 0.128f * head.size)}};
    return {Ball{head({0, 0.046f, -0.014f}), r}, {head({0, 0.055f + style.lift * 0.8f, 0.02f}), r * 0.9f}};
}

/// What hangs to the sides and behind.
std::array<Ball, 6> Fall(const NearHead& head, const HairStyle& style) {
    std::array<Ball, 6> fall;
    const float r = 0.152f + style.off;
    for (size_t i = 0; i < 3; ++i) {
        const float turn = float(90 + 90 * i) * degree, edge = style.edge[3 + 3 * i] * 0.01f;
        for (const bool isLow : {false, true}) {
            const float out = r * 0.93f * (edge > -0.05f ? 0.8f : isLow ? 1 + style.wide : 1);
            fall[i * 2 + isLow] = {head({out * std::sin(turn), isLow ? std::min(0.f, edge + 0.012f) : 0, -0.014f + out * std::cos(turn)}),
                                   0.012f * head.size};
        }
    }
    return fall;
}

const HairStyle& StyleOf(const NearHead& head) { return styles[head.isWoman][(std::max<uint8_t>(head.style, 1) - 1) % styleCount]; }

}  // namespace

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
    const auto& [tubes, count] = all[isWoman][(std::max<uint8_t>(style, 1) - 1) % styleCount];
    return {tubes.data(), count};
}

void PaintHead(Solids& solids, const NearHead& head, bool behind) {
    const HairStyle& style = StyleOf(head);
    const bool hasHair = head.style != 255;
    const auto extras = [&] {
        for (const auto& extra : style.extras) {
            if (extra.ra <= 0 || !hasHair || head.hasHat) continue;
            const std::array balls{Ball{head(extra.a), extra.ra * head.size}, Ball{head(extra.b), extra.rb * head.size}};
            if ((solids.Depth(balls[0].at) > solids.Depth(head({}))) != behind) continue;
            solids.Hull(balls, head.hair, 0.8f);
            solids.Gloss(balls, head.hair);
        }
    };
    if (behind) {
        if (hasHair && !head.hasHat && style.edge[0] < 16) {
            if (!style.isShaved) solids.Hull(Scalp(head, style), head.hair.Darker(0.5f), 0.4f);
            if (style.edge[6] <= -10) solids.Hull(Fall(head, style), head.hair.Darker(0.5f), 0.4f);
            PaintHair(solids, head, style, true);
        }
        return extras();
    }
    const auto skull = Skull(head);
    const Rgba skin = head.skin.Mixed(0xC06A50, 0.1f).Darker(0.05f);
    for (const float side : {1.f, -1.f}) {
        const std::array ear{Ball{head({.146f * side, .012f, -.006f}), .026f * head.size},
                             Ball{head({.14f * side, -.035f, .004f}), .017f * head.size}};
        solids.Hull(ear, skin.Darker(0.08f), 0.5f);
    }
    solids.Hull(skull, skin, 0.5f);
    const Vec3 way = solids.Eye() - head.at;
    if (way.Dot(head.ahead) > 0.12f * way.Length()) {
        PaintFace(solids, head);
        if (head.beard && head.beard != 255 && !head.isWoman) PaintBeard(solids, head);
    }
    if (hasHair && !head.hasHat) {
        if (style.isShaved) PaintHair(solids, head, style, false, true);
        if (style.edge[0] < 16) PaintHair(solids, head, style, false);
    }
    extras();
    if (way.Dot(head.ahead) > 0.12f * way.Length() && head.glasses && head.glasses != 255) PaintGlasses(solids, head);
}

void PaintHeadRim(Solids& solids, const NearHead& head, float width, Rgba colour) {
    solids.Rim(Skull(head), width, colour);
    if (head.hasHat || head.style == 255) return;
    const HairStyle& style = StyleOf(head);
    const float s = head.size;
    solids.Rim(Scalp(head, style), width, colour);
    for (const auto& extra : style.extras)
        if (extra.ra > 0) solids.Rim(std::array{Ball{head(extra.a), extra.ra * s}, Ball{head(extra.b), extra.rb * s}}, width, colour);
    if (style.edge[6] <= -10) solids.Rim(Fall(head, style), width, colour);
}

void Person::operator()(Painter& painter, const Rect& box) const {
    constexpr Rgba pink{0xFF4D9D}, blue{0x3FA9FF}, white{0xFFFFFF};
    const Vec2 middle = box.Centre();
    const float size = std::min(box.w, box.h);
    const auto glow = [&](float x, float reach, Rgba colour) {  // it ends within the box
        const float half = reach * size / 2;
        painter.Shadow(Rect{middle.x + x * size, middle.y, 0, 0}.Grown(half / 2), colour, half / 2, half / 2);
    };
    glow(-0.08f, 0.92f, blue.Faded(0.42f));
    glow(0.08f, 0.92f, pink.Faded(0.34f));

    Camera camera;
    const float height = HeightOf(key);
    const float narrow = std::max(1.f, (isClose ? 1.0f : 0.62f) * box.h / std::max(box.w, 1.f));
    camera.pose =
        isClose ? Pose::Towards({0, height * 0.86f, 0}, 0, 3, 1.5f * narrow) : Pose::Towards({0, height * 0.49f, 0}, 0, 9, 4.3f * narrow);
    Solids solids(painter, camera, box);
    Stance stance{.now = motion,
                  .part = float(time / SecondsOf(motion, way)),
                  .arm = arm,
                  .seed = seed,
                  .way = way,
                  .feeling = feeling,
                  .tints = tints};
    if (!isClose) {  // what it stands on
        solids.Stand({});
        solids.Glow({0, 0, 0}, 1.25f, white.Faded(0.22f), 0.3f);
        solids.Disc({0, 0, 0}, 0.64f, {0x0C1022, 0.75f});
        solids.Disc({0, 0.01f, 0}, 0.64f, {0xAEBBEA, 0.8f}, 0.615f);
        solids.Disc({0, 0.01f, 0}, 0.52f, {0xAEBBEA, 0.25f}, 0.508f);
    }
    // Neon from both sides, then the figure in a clear light.
    const float shift = isClose ? 0.007f : 0.011f,
                sinks = key.starts_with("Mobs/Drone") ? -0.7f : 0;  // what flies comes down to the middle
    for (const auto& [side, colour] : {std::pair{-shift, blue}, {shift, pink}}) {
        stance.tints.flat = colour.Lighter(0.25f);
        solids.Stand({side, sinks, 0.01f}, 180 + turn);
        PaintFigure(solids, key, stance);
    }
    stance.tints.flat = {};
    solids.Stand({0, sinks, 0}, 180 + turn, {1.22f, 1.2f, 1.28f});
    PaintFigure(solids, key, stance);
}

}  // namespace Platform
