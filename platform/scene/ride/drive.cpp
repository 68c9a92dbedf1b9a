#include "platform/scene/ride/drive.h"

#include <algorithm>

#include "platform/paint/painter.h"

namespace Platform::Driving {
namespace {

float RushOf(const Road& road) { return std::clamp((road.speed - 20) / 34, 0.f, 1.f); }
Camera CameraOf(const Road& road) {
    const float rush = RushOf(road), shake = 0.012f + 0.05f * rush * rush, t = road.time;
    Camera camera;
    camera.pose = {road.eye + Vec3{std::sin(t * 31) * std::sin(t * 7), std::sin(t * 43) * std::sin(t * 11), 0} * shake, 0, 3.2f};
    camera.angle = road.angle;
    return camera;
}

}  // namespace

Drive::Drive(Painter& p, const Road& r, const Rect& v)
    : painter(p),
      road(r),
      view(v),
      to(p, CameraOf(r), v),
      eye(r.eye),
      here(DistrictOf(r.eye.z + 25)),
      lens(CameraOf(r).Scale(1, v)),
      rush(RushOf(r)),
      first(int(std::floor(r.eye.z / piece))),
      sky(SkyAt(r.hour, r.rain)),
      night(sky.night),
      wetness(std::max(r.rain, 0.5f * night)),
      side(SideOf(eye.z)),
      rise(RiseOf(eye.z)),
      sideSlope((SideOf(eye.z + 1) - SideOf(eye.z - 1)) / 2),
      riseSlope((RiseOf(eye.z + 1) - RiseOf(eye.z - 1)) / 2),
      horizon(Seen({eye.x, 0, eye.z + sight}).y) {}

void Drive::Paint() {
    PaintSky();
    PaintSun();
    PaintSkyline();
    PaintFlying();
    PaintGround();
    PaintMarks();
    for (const RoadCar& car : road.cars) PaintBeneath(car);
    painter.Fade(1);
    PaintStanding();
    PaintAir();
}

void Drive::Strip(float x0, float x1, float z0, float z1, Rgba from, Rgba far) {
    if (z1 <= (z0 = Near(z0))) return;
    const Vec2 a = Seen({x0, 0, z0}), b = Seen({x1, 0, z0}), c = Seen({x1, 0, z1}), d = Seen({x0, 0, z1});
    painter.Shape(std::array{a, b, c, d}, from, far, (a + b) * 0.5f, (c + d) * 0.5f);
}

void Drive::Mirror(Vec3 lamp, float wide, Rgba colour) {
    const Vec3 foot = Bent({lamp.x, 0, lamp.z});
    const Vec2 top = to.At(foot), end = to.At(foot - Vec3{0, lamp.y * 1.1f + 0.5f, 0});
    const float way = lamp.z - eye.z, w = std::max(wide * lens / std::max(way, 1.f) / 2, 0.8f);
    colour = colour.Faded(std::clamp((way - 6) / 24, 0.f, 1.f) * 0.55f);
    if (!colour.a || !view.Grown(w).Has(top)) return;
    for (const float part : {w, w * 0.5f})
        painter.Shape(std::array{top - Vec2{part * .6f, 0}, top + Vec2{part * .6f, 0}, end + Vec2{part, 0}, end - Vec2{part, 0}}, colour,
                      colour.Faded(0), top, end);
}

void Drive::PaintAir() {
    to.Stand({});
    constexpr float deep = 34;
    const int drops = int(160 * road.rain), splashes = int(46 * road.rain);
    for (int i = 0; i < drops + int(110 * rush); ++i) {
        const bool isDrop = i < drops;
        const Vec3 p{eye.x + Chance(i, 3) * 30 - 15, Fraction(Chance(i, 2) - (isDrop ? road.time * 0.9f : 0)) * 11 - 1,
                     eye.z + 1.5f + Fraction(Chance(i, 1) - eye.z / deep) * deep};
        if (!isDrop && std::fabs(p.x - eye.x) < 4) continue;
        painter.Line(to.At(p), to.At(p + Vec3{0, isDrop ? 0.5f : 0, road.speed / 26}), 1.4f, Rgba(0xCFE4FF, isDrop ? 0.26f : 0.2f * rush));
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
        painter.Shape(std::array{Vec2{x, view.y}, Vec2{in, view.y}, Vec2{in, view.Bottom()}, Vec2{x, view.Bottom()}}, edge, none, {x, 0},
                      {in, 0});
}

}  // namespace Platform::Driving
