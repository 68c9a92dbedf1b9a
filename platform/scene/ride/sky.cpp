#include <algorithm>

#include "platform/paint/painter.h"
#include "platform/scene/ride/drive.h"

namespace Platform::Driving {

void Drive::PaintSky() {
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
}

/// Low over the end of the road in the morning and in the evening; at night the moon.
void Drive::PaintSun() {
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

void Drive::PaintSkyline() {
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
}

void Drive::PaintFlying() {
    for (int i = 0; i < 26 && night > 0.3f; ++i) {
        const bool isComing = i & 1;
        const float x =
            Fraction((isComing ? 1.f : -1.f) * (road.time * 0.018f + float(i) * 0.0769f + 0.05f * Chance(i, 72)) - sideSlope * 0.5f);
        painter.Box(
            {view.x + view.w * x, horizon - view.h * ((isComing ? 0.30f : 0.36f) + 0.02f * std::sin(x * 8) + 0.012f * Chance(i, 71)), 3, 2},
            Rgba(isComing ? 0xFFE9C0 : 0xFF5A4A, 0.9f * night));
    }
    // The glow of the city in its own mist, most where the road ends.
    const float end = Seen({0, 0, eye.z + sight}).x;
    if (night > 0.2f)
        painter.Shadow({end - view.w * 0.1f, horizon - view.h * 0.14f, view.w * 0.2f, view.h * 0.2f},
                       here.neon[0].Mixed(0xFFB48A, 0.5f).Faded(0.42f * night), 0, view.h * 0.13f);
    painter.Shadow({view.x - 200, horizon - 26, view.w + 400, 34}, sky.low.Mixed(here.neon[0], 0.3f * night).Faded(0.6f), 0, 36);
}

}  // namespace Platform::Driving
