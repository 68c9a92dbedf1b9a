#include "platform/scene/road.h"

#include <array>

#include "platform/paint/painter.h"
#include "platform/scene/props.h"

namespace Platform {
namespace {

constexpr float kerb = 12.4f, front = 17, sight = 300;  // metres: from the middle to the kerb and to the houses; how far one sees
constexpr float piece = 20;                             // of road: a lamp and a house on either side
constexpr Rgba soot{0x05070C};

float Chance(int seed, int which) {
    uint32_t h = uint32_t(seed) * 73856093u ^ uint32_t(which) * 19349663u;
    h = (h ^ h >> 15) * 2246822519u;
    return float((h ^ h >> 13) >> 8 & 0xFFFF) / 65536;
}
float Fraction(float value) { return value - std::floor(value); }

/// The light of an hour; what lies between two rows is mixed.
struct Hour {
    float hour;
    Rgba top, low, mist;  // the sky overhead and at its foot, and what hides the distance
    Light day;
    float night;  // how far lamps are on
};
constexpr Hour hours[] = {
    {0, 0x060818, 0x5A2A70, 0x3A2658, {.42f, .46f, .68f}, 1},      {5, 0x0A1030, 0x5A3560, 0x37264E, {.42f, .42f, .60f}, 1},
    {6.6f, 0x2B4A80, 0xFFB78A, 0xC08E92, {.80f, .68f, .70f}, .5f}, {9, 0x2D78BC, 0xC4E2EA, 0xA9C6D2, {1.08f, 1.04f, 1.0f}, 0},
    {16, 0x2D78BC, 0xD2E4E2, 0xB0C6CE, {1.10f, 1.04f, .98f}, 0},   {18.6f, 0x33296E, 0xFF8650, 0xA4536C, {.84f, .60f, .60f}, .55f},
    {19.8f, 0x17123E, 0xD93C7C, 0x54275F, {.52f, .42f, .62f}, 1},  {21.5f, 0x060818, 0x5A2A70, 0x3A2658, {.42f, .46f, .68f}, 1},
    {24, 0x060818, 0x5A2A70, 0x3A2658, {.42f, .46f, .68f}, 1},
};

/// What stands beside each piece of road, by the key of its model: how far beyond the houses' line and along the piece, on which side (0:
/// both), how likely, and how many at most one above the other.
struct Aside {
    std::string_view key;
    float out, along, side, chance;
    int most = 1;
};
struct District {
    std::string_view name, traits;  // of houses, towers, cables, trees, water
    Rgba ground, lamp;
    std::array<Rgba, 3> neon;
    std::array<Rgba, 4> paints;
    float low, high, lit;  // how high houses are, and how many windows shine
    std::string_view words;
    std::array<Aside, 5> things;

    bool Has(std::string_view trait) const { return traits.find(trait) != traits.npos; }
};
// clang-format off
constexpr District districts[] = {
    {"Downtown", "houses towers", 0x39404E, 0xBFD8FF, {0xFF2E9A, 0x27D8FF, 0x9B4DFF}, {0x3A4260, 0x2F3850, 0x524C6C, 0x333A54},
     22, 70, .72f, "HOTEL NOODLES PAWN CINEMA CLUB BANK", {}},
    {"Slum", "houses cables", 0x4A4038, 0xFFB066, {0xFF7A2E, 0x2FE0B8, 0xFF3D55}, {0xA85A38, 0x3E8078, 0xC09048, 0x7A4C62},
     4, 11, .5f, "NOODLE PAWN BAR RAMEN FIX CASH", {}},
    {"Harbour", "water", 0x3C4448, 0xFFC06A, {0xFFB02E, 0x3FB4FF, 0xFF5A3C}, {0xB8442E, 0x2E6E9A, 0x3E8C6A, 0xC98A2E}, 0, 0, 0, "",
     {{{"Road/Crane", 18, 6, 1, .3f}, {"Road/Crane", 6, 16, -1, .3f}, {"Road/Container", 9.4f, 9, 1, 1, 4}, {"Road/Container", 6.2f, 9, 1, 1, 4},
       {"Road/Container", 3, 9, 1, .8f, 3}}}},
    {"Suburb", "trees", 0x3E5A3A, 0xFFE2B0, {0x8CFFB0, 0xFFD08A, 0x7AD8FF}, {0xB49C84, 0x8E8A84, 0xA8B0A8, 0xC4A078}, 0, 0, 0, "",
     {{{"Road/Villa", 14, 10, 0, .6f}, {"Road/Tree", 8, 17, 0, .6f}, {"Road/Tree", -2, 14, 0, .9f}, {"Road/Tree", 5, 7, 0, .5f},
       {"Road/Tree", -1, 4, 0, .9f}}}},
};
// clang-format on
const District& At(float along) { return districts[size_t(int(std::floor(along / 800)) % 4 + 4) % 4]; }
std::string_view WordOf(std::string_view words, float chance) {
    for (int which = int(chance * float(std::count(words.begin(), words.end(), ' ') + 1)); which > 0; --which)
        words.remove_prefix(words.find(' ') + 1);
    return words.substr(0, words.find(' '));
}

/// Where the road goes: sideways and up. It is only seen to bend; cars drive straight on.
float SideOf(float z) { return 90 * std::sin(z / 240) + 18 * std::sin(z / 90); }
float RiseOf(float z) { return 4 * std::sin(z / 140); }

float RushOf(const Road& road) { return std::clamp((road.speed - 20) / 34, 0.f, 1.f); }
Camera CameraOf(const Road& road) {
    const float rush = RushOf(road), shake = 0.012f + 0.05f * rush * rush, t = road.time;
    Camera camera;
    camera.pose = {road.eye + Vec3{std::sin(t * 31) * std::sin(t * 7), std::sin(t * 43) * std::sin(t * 11), 0} * shake, 0, 3.2f};
    camera.angle = road.angle;
    return camera;
}

/// One picture of the road, painted from the sky to what is nearest.
class Drive {
public:
    Drive(Painter& p, const Road& r, const Rect& v)
        : painter(p),
          road(r),
          view(v),
          to(p, CameraOf(r), v),
          eye(r.eye),
          here(At(r.eye.z + 25)),
          lens(CameraOf(r).Scale(1, v)),
          rush(RushOf(r)),
          first(int(std::floor(r.eye.z / piece))),
          sky(SkyOf(r)),
          night(sky.night),
          wetness(std::max(r.rain, 0.5f * night)),
          side(SideOf(eye.z)),
          rise(RiseOf(eye.z)),
          sideSlope((SideOf(eye.z + 1) - SideOf(eye.z - 1)) / 2),
          riseSlope((RiseOf(eye.z + 1) - RiseOf(eye.z - 1)) / 2),
          horizon(Seen({eye.x, 0, eye.z + sight}).y) {}

    void Paint() {
        PaintSky();
        PaintSkyline();
        PaintGround();
        PaintMarks();
        for (const RoadCar& car : road.cars) PaintBeneath(car);
        PaintStanding();
        PaintAir();
    }

private:
    static Hour SkyOf(const Road& road) {
        const Hour* next = std::find_if(std::begin(hours) + 1, std::end(hours) - 1, [&](const Hour& h) { return h.hour > road.hour; });
        const Hour& last = next[-1];
        const float part = std::clamp((road.hour - last.hour) / (next->hour - last.hour), 0.f, 1.f), wet = road.rain * 0.6f;
        const auto mix = [part](float a, float b, float most = 1) { return (a + (b - a) * part) * most; };
        const float lamps = mix(last.night, next->night);
        const Rgba mist = last.mist.Mixed(next->mist, part), cloud = mist.Mixed(0x46505E, 0.4f * (1 - lamps));
        return {road.hour,
                last.top.Mixed(next->top, part).Mixed(cloud, wet),
                last.low.Mixed(next->low, part).Mixed(cloud, wet),
                mist.Mixed(cloud, wet),
                {mix(last.day.r, next->day.r, 1 - 0.3f * wet), mix(last.day.g, next->day.g, 1 - 0.25f * wet),
                 mix(last.day.b, next->day.b, 1 - 0.2f * wet)},
                lamps};
    }

    // ---- places and light

    /// Where a point of the straight road lies as one sees it.
    Vec3 Bent(Vec3 p) const {
        const float way = p.z - eye.z;
        return {p.x + SideOf(p.z) - side - sideSlope * way, p.y + RiseOf(p.z) - rise - riseSlope * way, p.z};
    }
    Vec2 Seen(Vec3 p) const { return to.At(Bent(p)); }               // while nothing else stands
    float Near(float z) const { return std::max(z, eye.z + 1.4f); }  // nothing is painted behind the viewer
    Rgba Mist(float z) const {
        const float far = std::clamp((z - eye.z) / sight, 0.f, 1.f);
        return sky.mist.Faded(far * (2 - far) * (0.86f + 0.14f * far));
    }
    /// Daylight, and the lamps at the kerbs, which come and go along the road.
    Light LightAt(float x, float z) const {
        const float wave = 0.5f + 0.5f * std::cos((z / piece - 0.5f) * 6.2831853f), aside = std::min(std::fabs(x) / kerb, 1.f),
                    power = night * (0.12f + 0.75f * wave * wave) * (0.3f + 0.7f * aside * aside) / 255;
        const Rgba lamp = At(z).lamp;
        return {sky.day.r + float(lamp.r) * power, sky.day.g + float(lamp.g) * power, sky.day.b + float(lamp.b) * power, Mist(z)};
    }
    void Stand(Vec3 place, float turn = 0) {
        light = LightAt(place.x, place.z);
        to.Stand(Bent(place), ((SideOf(place.z + 1) - SideOf(place.z - 1)) / 2 - sideSlope) * 57.3f + turn, light);
    }
    Rgba Lit(Rgba colour, float part = 1) const { return light.On(colour, part); }
    /// Of what shines by itself where something stands.
    Rgba Shining(Rgba colour) const { return colour.Mixed(sky.mist, float(light.mist.a) / 300); }

    // ---- shapes

    void Quad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Rgba from, Rgba top) { to.Face(std::array{a, b, c, d}, from, top); }
    /// Upright, looking at the viewer.
    void Panel(float x0, float y0, float x1, float y1, Rgba from, Rgba top, float z = 0) {
        Quad({x0, y0, z}, {x1, y0, z}, {x1, y1, z}, {x0, y1, z}, from, top);
    }
    /// Flat on the road.
    void Strip(float x0, float x1, float z0, float z1, Rgba from, Rgba far) {
        if (z1 <= (z0 = Near(z0))) return;
        const Vec2 a = Seen({x0, 0, z0}), b = Seen({x1, 0, z0}), c = Seen({x1, 0, z1}), d = Seen({x0, 0, z1});
        painter.Shape(std::array{a, b, c, d}, from, far, (a + b) * 0.5f, (c + d) * 0.5f);
    }
    void Strip(float x0, float x1, float z0, float z1, Rgba colour) { Strip(x0, x1, z0, z1, colour, colour); }
    /// What wet ground shows of a light: a smear towards the viewer.
    void Mirror(Vec3 lamp, float wide, Rgba colour) {
        const Vec3 foot = Bent({lamp.x, 0, lamp.z});
        const Vec2 top = to.At(foot), end = to.At(foot - Vec3{0, lamp.y * 1.1f + 0.5f, 0});
        const float way = lamp.z - eye.z, w = std::max(wide * lens / std::max(way, 1.f) / 2, 0.8f);
        colour = colour.Faded(std::clamp((way - 6) / 24, 0.f, 1.f) * 0.55f);
        if (!colour.a || !view.Grown(w).Has(top)) return;
        for (const float part : {w, w * 0.5f})
            painter.Shape(std::array{top - Vec2{part * .6f, 0}, top + Vec2{part * .6f, 0}, end + Vec2{part, 0}, end - Vec2{part, 0}},
                          colour, colour.Faded(0), top, end);
    }

    // ---- what is far

    void PaintSky() {
        const float height = horizon - view.y + 12, half = height * 0.55f;
        const Rgba middle = sky.top.Mixed(sky.low, 0.34f);
        painter.Box({view.x, view.y, view.w, half}, {.top = sky.top, .bottom = middle});
        painter.Box({view.x, view.y + half, view.w, height - half}, {.top = middle, .bottom = sky.low});
        for (int i = 0; i < 50 && night > 0.8f && road.rain < 0.5f; ++i)
            painter.Box({view.x + view.w * Fraction(Chance(i, 1) - sideSlope * 0.5f), view.y + half * Chance(i, 2), 1.6f, 1.6f},
                        Rgba(0xFFFFFF, 0.2f + 0.5f * Chance(i, 3)));
        for (int i = 0; i < 7 && night < 0.8f; ++i)  // clouds
            painter.Shadow({view.x + view.w * (1.6f * Fraction(Chance(i, 4) - sideSlope * 0.4f) - 0.3f),
                            view.y + height * (0.15f + 0.6f * Chance(i, 5)), view.w * (0.16f + 0.2f * Chance(i, 6)), 7},
                           sky.low.Lighter(0.35f).Faded(0.5f * (1 - night)), 0, 11);
        // The sun over the end of the road, low in the morning and in the evening; at night the moon.
        const bool isMoon = night > 0.9f && road.hour > 20;
        const float up = isMoon ? 0.36f : 0.13f + 0.75f * std::max(std::sin((road.hour - 6.2f) / 12.8f * 3.1415927f), 0.f),
                    r = view.h * (isMoon ? 0.035f : 0.12f);
        const Vec2 m{view.Centre().x - sideSlope * lens + view.h * 0.14f, horizon - view.h * up};
        if (road.rain > 0.5f || m.y < view.y - r) return;
        const Rgba core = isMoon ? Rgba(0xE8ECFF) : Rgba(0xFFF2C0), foot = isMoon ? Rgba(0xB8C0E8) : sky.low.Mixed(0xFF4A78, 0.5f);
        painter.Shadow(Rect{m.x, m.y, 0, 0}.Grown(r * 1.6f), core.Faded(isMoon ? 0.12f : 0.3f), r * 2, r * 1.6f);
        std::array<Vec2, 32> disc;
        for (size_t i = 0; i < disc.size(); ++i) disc[i] = m + Vec2{std::cos(float(i) * 0.19635f), std::sin(float(i) * 0.19635f)} * r;
        painter.Shape(disc, core, foot, m - Vec2{0, r}, m + Vec2{0, r});
    }

    /// Rows of blocks against the sky, the farthest first. They turn with the road.
    void PaintSkyline() {
        for (int row = 0; row < 3; ++row) {
            const float near = float(row), wide = view.h * (0.05f + 0.022f * near), tall = view.h * (0.30f - 0.07f * near),
                        shift = sideSlope * lens * (1 + 0.12f * near) + eye.x * near * 0.8f;
            const Rgba wall = sky.mist.Mixed(sky.top, 0.25f + 0.2f * near).Mixed(sky.low, 0.1f).Mixed(0x0B0C20, 0.3f * night),
                       foot = sky.mist.Mixed(sky.low, 0.45f - 0.15f * near);
            const int left = int(std::floor((shift - view.w / 2) / wide)) - 1;
            for (int i = left; i < left + int(view.w / wide) + 3; ++i) {
                const float x = view.Centre().x + float(i) * wide - shift, w = wide * (0.6f + 0.42f * Chance(i, row + 20)),
                            about = float(i) * wide / view.h;
                const float h = tall * (0.35f + 0.65f * std::exp(-about * about * 3)) * (0.35f + 0.65f * Chance(i, row + 10));
                painter.Box({x, horizon - h, w, h + 14}, {.top = wall, .bottom = foot});
                if (Chance(i, row + 30) > 0.7f) painter.Box({x + w * 0.45f, horizon - h * 1.22f, 2, h * 0.24f}, wall);
                for (int seed = i * 4; seed < i * 4 + 4 && night > 0.3f; ++seed)
                    painter.Box({x + w * (0.12f + 0.2f * std::floor(Chance(seed, 5) * 4)), horizon - h * (0.15f + 0.8f * Chance(seed, 6)),
                                 2 + near * 0.6f, 2 + 5 * Chance(seed, 7)},
                                (Chance(seed, 4) > 0.35f ? Rgba(0xFFD79A) : here.neon[size_t(seed & 1)])
                                    .Faded(night * (0.35f + 0.5f * Chance(seed, 8))));
            }
        }
        for (int i = 0; i < 26 && night > 0.3f; ++i) {  // what flies between the towers, in two lines
            const bool isComing = i & 1;
            const float x =
                Fraction((isComing ? 1.f : -1.f) * (road.time * 0.018f + float(i) * 0.0769f + 0.05f * Chance(i, 72)) - sideSlope * 0.5f);
            painter.Box({view.x + view.w * x,
                         horizon - view.h * ((isComing ? 0.30f : 0.36f) + 0.02f * std::sin(x * 8) + 0.012f * Chance(i, 71)), 3, 2},
                        Rgba(isComing ? 0xFFE9C0 : 0xFF5A4A, 0.9f * night));
        }
        // The glow of the city in its own mist, most where the road ends.
        const float end = Seen({0, 0, eye.z + sight}).x;
        if (night > 0.2f)
            painter.Shadow({end - view.w * 0.1f, horizon - view.h * 0.14f, view.w * 0.2f, view.h * 0.2f},
                           here.neon[0].Mixed(0xFFB48A, 0.5f).Faded(0.42f * night), 0, view.h * 0.13f);
        painter.Shadow({view.x - 200, horizon - 26, view.w + 400, 34}, sky.low.Mixed(here.neon[0], 0.3f * night).Faded(0.6f), 0, 36);
    }

    // ---- the road

    /// From far to near, in pieces that are short where one looks closely.
    void PaintGround() {
        std::array<float, 64> cuts;
        size_t count = 0;
        for (float z = Near(0); z < eye.z + sight && count < cuts.size();) {
            cuts[count++] = z;
            const float way = z - eye.z, step = way < 5 ? 1.25f : way < 14 ? 2.5f : way < 50 ? 5 : way < 130 ? 10 : 20;
            z = (std::floor(z / step + 0.01f) + 1) * step;
        }
        to.Stand({});
        const Rgba asphalt = Rgba(0x353B48).Mixed(0x6A6C72, 0.75f * (1 - night)), mirrored = sky.low.Mixed(sky.mist, 0.5f);
        // Wet ground shows the sky the more the flatter one looks at it, and the neon of the kerb beside it.
        const auto colourAt = [&](Rgba ground, float x, float z, float wet) {
            const float way = std::clamp((z - eye.z) / 110, 0.f, 1.f), aside = std::fabs(x) / kerb,
                        neon = aside > 1.5f
                                   ? 0
                                   : std::pow(aside > 1 ? 0.84f : aside, 4.f) * (0.25f + 0.3f * wetness) * night * (1 - way * 0.5f);
            return LightAt(x, z).On(ground).Mixed(mirrored, wet * (0.08f + 0.5f * way)).Mixed(At(z).neon[x > 0 ? 0 : 1], neon);
        };
        for (size_t i = count - 1; i-- > 0;) {
            const float near = cuts[i], far = cuts[i + 1], over = far + (far - near) * 0.06f;  // so that no gap is seen
            const District& d = At((near + far) / 2);
            const auto band = [&](float x0, float x1, float y, Rgba ground, float wet) {
                painter.Shape({Seen({x0, y, near}), Seen({x1, y, near}), Seen({x1, y, over}), Seen({x0, y, over})},
                              {colourAt(ground, x0, near, wet), colourAt(ground, x1, near, wet), colourAt(ground, x1, far, wet),
                               colourAt(ground, x0, far, wet)});
            };
            const bool isWater = d.Has("water");
            band(-180, -front, isWater ? -1.5f : 0, isWater ? Rgba(0x142C3E) : d.ground, isWater ? 0.9f : 0);
            band(front, 180, 0, d.ground, 0);
            for (const float x : {-front - 0.1f, kerb}) band(x, x + front - kerb + 0.1f, 0.12f, d.ground.Lighter(0.12f), wetness * 0.4f);
            for (const auto& [x0, x1] : {std::pair{-kerb, -7.f}, {-7.f, 0.f}, {0.f, 7.f}, {7.f, kerb}})
                band(x0, x1 + 0.05f, 0, asphalt, wetness);
        }
    }

    void PaintMarks() {
        const float smear = road.speed / 24;  // what passes is as long as it moves while one looks
        for (int i = first + 12; i >= first; --i) {
            const float z = float(i) * piece, next = z + piece + 0.3f;
            const District& d = At(z);
            light = LightAt(4, z + 10);
            // Old asphalt and joints give the eye something that passes.
            for (int k = 0; k < 3 && i < first + 5; ++k) {
                const float x = std::floor(Chance(i, k) * 6) * 4 - 12 + Chance(i, k + 5), from = z + Chance(i, k + 9) * 14;
                Strip(x, x + 1 + 2 * Chance(i, k + 13), from, from + 2 + 6 * Chance(i, k + 17), soot.Faded(0.2f), soot.Faded(0.12f));
            }
            if (i < first + 8) Strip(-kerb, kerb, z + 4.9f, z + 5.05f + smear * 0.1f, soot.Faded(0.3f));
            for (const float x : {-8.f, -4.f, 4.f, 8.f})
                for (const float from : {z + 1, z + 11}) Strip(x - 0.07f, x + 0.07f, from, from + 4 + smear, Lit(0xE8F0F6).Faded(0.85f));
            for (const float x : {-0.18f, 0.18f}) Strip(x - 0.07f, x + 0.07f, z, next, Lit(0xFFB52E, 1.2f));
            for (const float s : {-1.f, 1.f}) {
                Strip(s * (kerb - 0.5f), s * (kerb - 0.36f), z, next, Lit(0xDCE6EE, 0.9f));
                const Vec3 a = Bent({s * kerb, 0, Near(z)}), b = Bent({s * kerb, 0, next}), up{0, 0.2f, 0};  // the kerb is a line of light
                const Rgba shine = Lit(0xAAB4BE, 0.8f).Mixed(d.neon[s > 0 ? 0 : 1].Lighter(0.25f), night);
                if (a.z < b.z) Quad(a, a + up, b + up, b, shine, shine);
                if (night > 0.1f) Mirror({s * (kerb - 2), 7, z + piece / 2}, 1.1f, d.lamp.Faded(night * (0.16f + 0.34f * wetness)));
                if (night > 0.1f && road.rain > 0.3f)
                    Mirror({s * (kerb - 0.6f - 3 * Chance(i, 25)), 7, z + 3}, 1.6f,
                           d.neon[size_t(Chance(i * 2 + (s > 0), 1) * 3)].Faded(0.5f * road.rain));
            }
            // By day lamps and trees throw their shade on the road.
            const Rgba shade(0x060A14, 0.34f * (1 - night) * (1 - road.rain));
            if (shade.a > 9) Strip(kerb - 13, kerb, z + 10, z + 10.25f, shade);
            for (int k = 0; k < 2 && shade.a > 9 && d.Has("trees"); ++k) {
                const float from = z + 4 + 10 * float(k), x = kerb - 5 - 3 * Chance(i, k);
                Strip(x, kerb, from - 1.5f, from + 1.5f, shade);
                Strip(x - 3, x + 5, from - 0.9f, from + 2.2f, shade);
            }
            if (i % 6 == 0 && i < first + 8 && z > eye.z)
                for (const float x : {2.f, 6.f, 10.f}) {  // the limit
                    Stand({x, 0, z + 6});
                    to.Word("75", {-1.05f, 0.01f, 0}, {0.42f, 0, 0}, {0, 0, 1.1f}, Lit(0xB8C2CC).Faded(0.8f), 0.2f);
                    to.Stand({});
                }
        }
        for (int i = 0; i < 70; ++i) {  // grains of the asphalt draw lines when it flies past
            const float z = eye.z + 2 + Fraction(Chance(i, 41) - eye.z / 26) * 26, x = eye.x + Chance(i, 42) * 22 - 11;
            const Rgba grain = i & 1 ? Rgba(0xC8D8F0, 0.12f + 0.1f * rush) : soot.Faded(0.34f);
            if (std::fabs(x) < kerb - 1)
                Strip(x, x + 0.035f + 0.04f * Chance(i, 43), z, z + 0.15f + smear * (1 + rush), grain, grain.Faded(0));
        }
    }

    /// What a car does to the ground: its shade, and its light before, behind and beneath it.
    void PaintBeneath(const RoadCar& car) {
        const float x = car.place.x, z = car.place.y, way = z - eye.z, ahead = car.isOncoming ? -1.f : 1.f;
        if (way < 1 || way > sight * 0.8f) return;
        const bool isMine = &car == road.cars.data();
        to.Stand({});
        const float z0 = Near(z + ahead * 2.2f), z1 = Near(z + ahead * (isMine ? 32 : 15));
        const Rgba beam(0xE4EEFF, (way < 60 ? 0.12f : 0.2f) * night * (1 - std::clamp(way / 240, 0.f, 1.f)));
        for (float wide = 2.8f; wide > 1 && z0 != z1 && beam.a; wide -= way < 60 ? 1.2f : 2)  // one in the other, so that its edge is soft
            painter.Shape(std::array{Seen({x - wide * 0.3f, 0, z0}), Seen({x + wide * 0.3f, 0, z0}), Seen({x + wide, 0, z1}),
                                     Seen({x - wide, 0, z1})},
                          beam, beam.Faded(0), Seen({x, 0, z0}), Seen({x, 0, z1}));
        const float shine = (car.isBraking ? 0.8f : 0.5f) * std::min(wetness * 1.4f, 1.f);
        if (const Rgba under = UnderOf(car.key); under.a && night > 0) {
            Stand({x, 0, z});
            to.Glow({0, 0.05f, -1.6f}, 3.3f, under.Faded(0.75f * night), 0.2f);
            to.Stand({});
        }
        Strip(x - 0.9f, x + 0.9f, z - 1.95f, z + 2, Rgba(0x020408, 0.8f), Rgba(0x020408, 0.6f));
        for (const float s : {-0.7f, 0.7f})
            if (way < 130) Mirror({x + s, 0.8f, z - 2.2f}, 0.42f, Rgba(car.isOncoming ? 0xE4EEFF : 0xFF2038, shine));
        if (way > 19 || car.isOncoming) return;
        Stand({x, 0, z});
        for (const float s : {-0.72f, 0.72f}) to.Glow({s, -0.9f, -2.2f}, 0.9f, Rgba(0xFF2038, shine * 0.85f), 1.9f);
    }

    // ---- what stands on it and beside it

    void PaintStanding() {
        enum Kind { Sides, Lamps, Overhead, Car };
        struct Thing {
            float z;
            Kind kind;
            int index;
        };
        std::vector<Thing> things;
        for (int i = first - 1; i < first + int(sight / piece); ++i) {
            const float z = float(i) * piece;
            things.push_back({z + 12, Sides, i});
            things.push_back({z + piece / 2, Lamps, i});
            if (i % 8 == 0) things.push_back({z + 4, Overhead, i});
        }
        for (size_t i = 0; i < road.cars.size(); ++i) things.push_back({road.cars[i].place.y, Car, int(i)});
        std::sort(things.begin(), things.end(), [](const Thing& a, const Thing& b) { return a.z > b.z; });
        for (const Thing& thing : things) {
            const float way = thing.z - eye.z;
            if (way > sight || way < (thing.kind == Sides ? -12 : thing.kind == Car ? -1 : 1)) continue;
            painter.Fade(std::clamp((sight - way) / 50, 0.f, 1.f));
            if (thing.kind == Sides)
                for (const float s : {-1.f, 1.f}) PaintSide(thing.index, s);
            if (thing.kind == Lamps) PaintLamps(thing.index);
            if (thing.kind == Overhead) PaintOverhead(thing.index);
            if (thing.kind == Car) PaintOne(road.cars[size_t(thing.index)]);
        }
        painter.Fade(1);
    }

    void PaintOne(const RoadCar& car) {
        const bool isMine = &car == road.cars.data();
        Stand({car.place.x, 0, car.place.y}, car.turn + (car.isOncoming ? 180 : 0));
        if (isMine) light = {light.r + 0.16f, light.g + 0.16f, light.b + 0.16f};
        PaintCar(to, car, light, night, Fraction(car.place.y / piece - 0.5f));
        if (road.rain > 0 && to.Scale() > 11)  // spray
            to.Glow({0, 0.5f, car.isOncoming ? 2.4f : -2.6f}, 3.6f, Rgba(0xAFC4DA, (isMine ? 0.08f : 0.22f) * road.rain * (0.3f + rush)),
                    0.4f);
        if (!car.isMarked) return;
        const Vec2 m = to.At({0, 3 + 0.06f * std::sin(road.time * 6), 0});
        to.Glow({0, 3, 0}, 2.2f, Rgba(0x4DFFD2, 0.4f), 1);
        const float size = std::max(0.42f * to.Scale(), 7.f);
        for (const auto& [r, colour] : {std::pair{size, Rgba(0x0B2A26, 0.85f)}, {size * 0.7f, Rgba(0x4DFFD2)}})
            painter.Shape(std::array{m - Vec2{0, r}, m + Vec2{r, 0}, m + Vec2{0, r}, m - Vec2{r, 0}}, colour);
    }

    void PaintLamps(int i) {
        const float z = float(i) * piece + piece / 2;
        const District& d = At(z);
        for (const float s : {-1.f, 1.f}) {
            Stand({s * (kerb + 0.5f), 0, z});
            if (!view.Grown(9 * to.Scale()).Has(to.At({0, 4, 0}))) continue;
            const Vec3 bend{0, 7.2f, 0}, head{-s * 2.4f, 7.6f, 0}, half{0.4f, 0, 0},
                smear{0, 0, -std::min(road.speed / 25, to.Eye().z * -0.4f)};
            to.Line({0, 0, 0}, bend, 0.15f, Lit(0x39424E, 0.8f));
            to.Line(bend, head, 0.11f, Lit(0x39424E, 0.9f));
            to.Line(head - half, head + half, 0.16f, Lit(0x5A6470).Mixed(d.lamp.Lighter(0.7f), night));
            if (night <= 0) continue;
            to.Glow(head, 4, d.lamp.Faded(0.34f * night));
            Quad(head - half, head + half, head + half + smear, head - half + smear, d.lamp.Lighter(0.6f).Faded(0.7f * night),
                 d.lamp.Faded(0));
        }
        if (!d.Has("cables") || i % 2) return;
        Stand({0, 0, z - 4});  // lanterns hang across the road
        Vec3 last{-front, 8, 0};
        for (int k = 1; k <= 10; ++k) {
            const float x = -front + 3.4f * float(k);
            const Vec3 point{x, 6.4f + 1.6f * x * x / (front * front), 0}, lantern = point - Vec3{0, 0.45f, 0};
            to.Line(last, point, 0.05f, 0x14161C);
            for (const auto& [size, colour] :
                 {std::pair{1.5f, d.neon[size_t(k % 3)].Faded(0.2f + 0.35f * night)}, {0.5f, d.neon[size_t(k % 3)].Lighter(0.5f)}})
                if (k < 10) to.Glow(lantern, size, colour);
            last = point;
        }
    }

    struct House {
        int seed;
        float height;
        Rgba wall, neon;
        bool isNarrow;
    };
    /// A flat wall. Its windows are strips of light, floor by floor, that dark posts cut to pieces. Up to a height the next house hides all
    /// but its edge.
    void PaintWall(const House& house, const District& d, Vec3 from, Vec3 along, float part, float hidden) {
        const int seed = house.seed;
        const float height = house.height, length = along.Length(), size = to.Scale() * 3.4f;  // of a floor
        const Rgba foot = Lit(house.wall.Mixed(house.neon, 0.4f * night), part * 1.1f),
                   top = Lit(house.wall, part * (height > 15 ? 0.62f : 0.95f)), middle = foot.Mixed(top, std::min(hidden / height, 1.f));
        const auto panel = [&](float u0, float v0, float u1, float v1, Rgba low, Rgba high) {
            Quad(from + along * u0 + Vec3{0, v0, 0}, from + along * u1 + Vec3{0, v0, 0}, from + along * u1 + Vec3{0, v1, 0},
                 from + along * u0 + Vec3{0, v1, 0}, low, high);
        };
        if (hidden > 0) panel(0, 0, house.isNarrow ? 0.6f : 0.2f, std::min(hidden, height), foot, middle);
        if (hidden >= height) return;
        panel(0, hidden, 1, height, middle, top);
        if (size < 9) return;
        // Shops at its foot: light behind glass, and someone in it; some are shut.
        const int shops = hidden > 0 ? 0 : size < 16 ? 1 : std::max(1, int(length / 4.5f));
        const Rgba shop = Shining(Chance(seed, 14) < 0.5f ? house.neon.Lighter(0.45f) : Rgba(0xFFD9A0));
        for (int i = 0; i < shops; ++i) {
            const float u = float(i) / float(shops), wide = 1 / float(shops);
            const bool isOpen = Chance(seed * 17 + i, 15) < 0.7f;
            const Rgba glass = isOpen ? Lit(0x8FA6B4, part * 0.7f).Mixed(shop, night) : Lit(0x5C6676, part);
            panel(u + wide * 0.08f, 0.5f, u + wide * 0.92f, 2.7f, glass.Darker(0.55f), glass);
            for (int k = 1; k < 3 && isOpen && size > 30; ++k) {
                const float at = u + wide * (0.3f * float(k) + 0.2f * Chance(seed + i, k));
                panel(at, 0.5f, at + 0.5f / length, 1.4f + 0.8f * Chance(seed + i, k + 3), glass.Darker(0.75f), glass.Darker(0.45f));
            }
        }
        const int stride = size < 13 ? 3 : size < 24 ? 2 : 1;
        const Rgba day = Lit(Rgba(0x6E8CA6).Mixed(sky.low, 0.5f), part * 0.8f),
                   dark = day.Mixed(Lit(house.wall, part * 0.62f), night * 0.9f);
        for (int floor = 1 + int(hidden / 3.4f); float(floor + 1) * 3.4f < height; floor += stride) {
            const float y = float(floor) * 3.4f;
            if (std::max(to.At(from + Vec3{0, y, 0}).y, to.At(from + along + Vec3{0, y, 0}).y) < view.y) break;
            const auto chance = [&](int which) { return Chance(seed * 31 + floor, which); };
            const bool isLit = chance(5) < d.lit;
            const float u0 = isLit ? 0.04f + 0.15f * std::floor(3 * chance(6)) : 0.04f,
                        u1 = isLit ? u0 + (0.96f - u0) * (0.45f + 0.55f * chance(7)) : 0.96f;
            const Rgba lamp = chance(8) < 0.62f        ? Rgba(0xFFCE8C)
                              : Chance(seed, 9) < 0.5f ? Rgba(0x9FDCFF)
                                                       : house.neon.Lighter(0.3f),
                       glass = isLit ? day.Mixed(Shining(lamp), night * 0.9f) : dark;
            panel(u0, y + 0.9f, u1, y + 0.9f + 1.7f * float(stride), isLit ? glass.Darker(0.5f) : glass, glass);
        }
        // Posts that fly past are not seen.
        const float blur = along.z > 0 ? std::clamp(rush * 14 / std::max(to.ToWorld(from + along).z - eye.z, 4.f), 0.f, 0.85f) : 0;
        const int posts = size > 14 ? std::min(int(length / 3), size > 40 ? 6 : 4) : 0;
        for (int i = 1; i < posts; ++i)
            panel(float(i) / float(posts) - 0.22f / length, hidden, float(i) / float(posts) + 0.22f / length, height,
                  Lit(house.wall, part * 0.8f).Faded(1 - blur), Lit(house.wall, part * 0.8f).Faded(1 - blur));
    }

    void PaintSide(int i, float s) {
        const int seed = i * 2 + (s > 0);
        const float z = float(i) * piece, near = Near(z) - z;
        const District& d = At(z);
        if (d.Has("houses") && near < piece - 3) {
            const auto tall = [&](int which) { return d.low + (d.high - d.low) * Chance(which, 2) * Chance(which, 2); };
            const House house{seed, tall(seed), d.paints[size_t(Chance(seed, 3) * 4)], d.neon[size_t(Chance(seed, 1) * 3)],
                              !d.Has("towers")};
            const float length = house.isNarrow ? 13 + 5 * Chance(seed, 4) : 18.4f;
            if (house.isNarrow && near <= 0) {
                Stand({s * (front + 4), house.height, z + 5});
                PaintProp(to, "Road/Roof", house.wall, d.paints[size_t(seed & 3)], road.time);
            }
            Stand({s * front, 0, z});
            if (near <= 0) PaintWall(house, d, {0, 0, 0}, {s * 11, 0, 0}, 0.62f, z - 8 > eye.z ? tall(seed - 2) : 0);
            if (near < length - 1) {
                PaintWall(house, d, {0, 0, near}, {0, 0, length - near}, s < 0 ? 0.9f : 0.74f, 0);
                Quad({-s * 1.6f, 3.3f, near}, {-s * 1.6f, 3.3f, length}, {0, 3.6f, length}, {0, 3.6f, near}, Lit(house.wall, 0.5f),
                     Lit(house.wall, 0.5f));
            }
            if (near <= 0) {
                if (!house.isNarrow && night > 0) to.Line({0, 3, 0}, {0, house.height, 0}, 0.16f, house.neon.Lighter(0.3f).Faded(night));
                if (Chance(seed, 11) > 0.45f && to.Scale() > 5)
                    PaintSign(s, std::min(house.height, 15.f), WordOf(d.words, Chance(seed, 12)), house.neon);
                if (!house.isNarrow && Chance(seed, 18) < 0.4f) PaintScreen(s, z + 9.5f, d, seed);
            }
        }
        int which = 50;
        for (const Aside& thing : d.things) {
            ++which;
            const float at = z + thing.along + (thing.most > 1 ? 0 : 3 * Chance(seed, which));
            if (thing.key.empty() || thing.side * s < 0 || Chance(seed, which + 9) > thing.chance || at < eye.z + (thing.most > 1 ? 8 : 3))
                continue;
            for (int level = 0; level < 1 + int(Chance(seed, which + 19) * float(thing.most)); ++level) {
                Stand({s * (front + thing.out), 2.6f * float(level), at});
                PaintProp(to, thing.key, d.paints[size_t(Chance(seed, which * 5 + level) * 4)],
                          Rgba(0x4F9A48).Mixed(0x8AA83E, 0.6f * Chance(seed, which)), road.time);
            }
        }
    }

    /// A screen on a tower's side that plays in slow colours.
    void PaintScreen(float s, float z, const District& d, int seed) {
        Stand({s * (front - 0.15f), 8 + 5 * Chance(seed, 19), z});
        const float turn = road.time * 0.7f + float(seed);
        const Rgba one = Shining(d.neon[size_t(seed + 1) % 3].Mixed(d.neon[size_t(seed + 2) % 3], 0.5f + 0.5f * std::sin(turn))),
                   other = Shining(Rgba(0xFFC08A).Mixed(d.neon[0], 0.5f + 0.5f * std::cos(turn * 1.3f)));
        const auto at = [&](float u, float v) { return Vec3{0, v, s < 0 ? u : -u}; };  // one reads it from the left
        painter.Shape({to.At(at(-6.5f, 0)), to.At(at(6.5f, 0)), to.At(at(6.5f, 6.5f)), to.At(at(-6.5f, 6.5f))},
                      {one.Darker(0.4f), other, one, other.Lighter(0.3f)});
        if (to.Scale() > 8) to.Word(WordOf(d.words, Chance(seed, 21)), at(-5.2f, 1.8f), at(0.7f, 0), {0, 0.75f, 0}, 0xFFFFFF, 0.24f);
    }

    /// A board that stands out from the house, its letters one above the other.
    void PaintSign(float s, float height, std::string_view word, Rgba neon) {
        const float step = 1.5f, tall = step * float(word.size()), top = std::max(height - 1, tall + 3.6f), x = -s * 1.3f;
        Panel(x - 0.8f, top - tall - 0.3f, x + 0.8f, top + 0.2f, 0x0A0C18, 0x161A2C);
        if (night > 0) to.Glow({x, top - tall / 2, 0}, 4, neon.Faded(0.4f * night), 1);
        to.Word(word, {x - 0.42f, top - step + 0.1f, 0}, {0.42f, 0, 0}, {0, 0.28f, 0}, neon, 0.2f, {0, -step, 0});
    }

    /// Bridges, and signs that tell where the road goes.
    void PaintOverhead(int i) {
        const float z = float(i) * piece + 4;
        Stand({0, 0, z});
        constexpr Rgba concrete{0x586274}, steel{0x5A6470};
        if (i % 16 == 0) {
            for (const float x : {-14.f, 14.f}) Panel(x - 0.7f, 0, x + 0.7f, 8, Lit(concrete, 0.4f), Lit(concrete, 0.7f));
            Quad({-60, 8, 7}, {60, 8, 7}, {60, 8, 0}, {-60, 8, 0}, Lit(0x1A1E28, 0.8f), Lit(0x2A303C, 0.8f));
            Panel(-60, 8, 60, 10.2f, Lit(concrete, 0.55f), Lit(concrete, 0.9f));
            if (const Rgba neon = At(z).neon[1].Lighter(0.3f); night > 0) Panel(-60, 8.05f, 60, 8.25f, neon, neon);
            return;
        }
        for (const float x : {0.6f, 13.4f}) Panel(x - 0.16f, 0, x + 0.16f, 8.6f, Lit(steel, 0.6f), Lit(steel, 0.9f));
        Panel(0.6f, 8, 13.4f, 8.3f, Lit(steel, 0.6f), Lit(steel));
        Panel(2, 6.2f, 12, 8.9f, Shining(0x0B3A44), Shining(0x0F5460), -0.05f);
        std::string word(At(z + 800).name);
        std::transform(word.begin(), word.end(), word.begin(), [](char c) { return char(std::toupper(uint8_t(c))); });
        if (to.Scale() > 4) to.Word(word, {2.8f, 6.9f, -0.1f}, {0.3f, 0, 0}, {0, 0.32f, 0}, 0xE8FFF8, 0.14f, {1, 0, 0});
    }

    // ---- what is nearest

    /// Drops and dust hang in the air, and smear as the car moves.
    void PaintAir() {
        to.Stand({});
        constexpr float deep = 34;
        const int drops = int(160 * road.rain), splashes = int(46 * road.rain);
        for (int i = 0; i < drops + int(110 * rush); ++i) {
            const bool isDrop = i < drops;
            const Vec3 p{eye.x + Chance(i, 3) * 30 - 15, Fraction(Chance(i, 2) - (isDrop ? road.time * 0.9f : 0)) * 11 - 1,
                         eye.z + 1.5f + Fraction(Chance(i, 1) - eye.z / deep) * deep};
            if (!isDrop && std::fabs(p.x - eye.x) < 4) continue;
            painter.Line(to.At(p), to.At(p + Vec3{0, isDrop ? 0.5f : 0, road.speed / 26}), 1.4f,
                         Rgba(0xCFE4FF, isDrop ? 0.26f : 0.2f * rush));
        }
        for (int i = 0; i < splashes; ++i) {
            const int beat = int(road.time * 9 + Chance(i, 81) * 9) * 131 + i;
            const Vec2 m = Seen({eye.x + Chance(beat, 82) * 16 - 8, 0, eye.z + 4 + 14 * Chance(beat, 83)});
            painter.Line(m, m - Vec2{0, 3 + 5 * Chance(beat, 84)}, 1.4f, Rgba(0xDCEBFF, 0.3f));
        }
        for (int i = 0; i < 22 && rush > 0.35f; ++i) {  // lines that point to where one goes
            const int beat = int(road.time * 18) + i * 5;
            const float turn = (float(i) + Chance(beat, 61)) * 6.2831853f / 22;
            const Vec2 way{std::cos(turn), std::sin(turn)}, m{view.Centre().x, horizon},
                half = Vec2{-way.y, way.x} * (view.w * (0.004f + 0.008f * Chance(beat, 62)));
            const Vec2 tip = m + way * (view.w * (0.36f + 0.16f * Chance(beat, 63))), end = m + way * (view.w * 0.72f);
            painter.Shape(std::array{end - half, end + half, tip}, Rgba(0xD8E8FF, 0.42f * rush * rush), Rgba(0xD8E8FF, 0.f), end, tip);
        }
        // Dark corners; the faster, the darker.
        const Rgba edge{0x03050C, (0.3f + 0.25f * rush) * (0.35f + 0.65f * night)}, none = edge.Faded(0);
        painter.Box({view.x, view.y, view.w, view.h * 0.15f}, {.top = edge, .bottom = none});
        for (const auto& [x, in] : {std::pair{view.x, view.x + view.w * 0.13f}, {view.Right(), view.Right() - view.w * 0.13f}})
            painter.Shape(std::array{Vec2{x, view.y}, Vec2{in, view.y}, Vec2{in, view.Bottom()}, Vec2{x, view.Bottom()}}, edge, none,
                          {x, 0}, {in, 0});
    }

    Painter& painter;
    const Road& road;
    const Rect view;
    Solids to;
    const Vec3 eye;
    const District& here;
    const float lens, rush;
    const int first;  // piece of road
    const Hour sky;
    const float night, wetness, side, rise, sideSlope, riseSlope, horizon;
    Light light;  // where something stands
};

}  // namespace

std::string_view DistrictAt(float along) { return At(along).name; }
void Road::Paint(Painter& painter, const Rect& view) const { Drive(painter, *this, view).Paint(); }

}  // namespace Platform
