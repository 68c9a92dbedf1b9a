#include "platform/scene/people/beasts.h"
#include "platform/scene/people/bones.h"
#include "platform/scene/people/posture.h"
#include "platform/scene/people/sculpture.h"

#include "platform/paint/painter.h"

namespace Platform::People {
namespace {

constexpr Rgba shell{0xE3EAF0}, dark{0x333C4A}, steel{0x7D8B9A}, white{0xFFFFFF};

/// What turns is seen as a disc with a blade's shine.
void PaintRotor(Solids& solids, Vec3 hub, const Frame& body, float spin, bool isTurning) {
    const auto at = [&](float angle, float reach) { return solids.At(hub + body({reach * std::sin(angle), 0, reach * std::cos(angle)})); };
    if (isTurning) {
        std::array<Vec2, 16> disc;
        for (size_t i = 0; i < disc.size(); ++i) disc[i] = at(float(i) * 0.3927f, 0.235f);
        solids.painter.Shape(disc, Rgba(0xBFE0F2, 0.24f));
    }
    for (const float blade : {spin, spin + 3.1416f})
        solids.painter.Shape(std::array{at(blade, 0.02f), at(blade - 0.16f, 0.23f), at(blade + 0.16f, 0.23f)},
                             isTurning ? Rgba(0xE8F6FF, 0.5f) : dark);
}

}  // namespace

void PaintDrone(Solids& solids, const Stance& s) {
    Sculpture to(solids, s);
    const float turn = s.part * 6.2832f, pace = PaceOf(s), fall = s.now == Motion::Dead ? std::min(1.f, s.part * 1.5f) : 0;
    const float blow = std::max(Shock(s.hit), s.now == Motion::Hit ? Shock(s.part) : 0) * 34, from = s.hitFrom * degree,
                kick = s.now == Motion::Shoot ? Shock(s.part * 3 - std::floor(s.part * 3)) : 0;
    const float bend = 13 * pace * std::cos(s.course * degree) - blow * std::cos(from) - 5 * kick + 16 * fall,
                tip = 13 * pace * std::sin(s.course * degree) - blow * std::sin(from) + 3 * std::sin(turn) + 14 * fall;
    const Frame body = Frame{}.Turned(fall * fall * 200, bend, tip);
    const Vec3 middle{0.03f * std::sin(turn), 1.62f + 0.045f * std::sin(turn * 2) - 1.42f * fall * fall, -0.04f * kick};
    const auto at = [&](float x, float y, float z) { return middle + body({x, y, z}); };
    const bool isOn = fall < 1;
    const Rgba light = s.side == Side::Me ? Rgba(0x59FFD8) : Rgba(0xFF3B4E);

    to.Add(at(0, 0.02f, -0.06f), at(0, 0.01f, 0.08f), 0.15f, 0.135f, shell, Sculpture::plain, body.right * 0.05f, body.right * 0.03f);
    to.Add(at(0, -0.05f, -0.04f), at(0, -0.05f, 0.08f), 0.12f, 0.11f, dark, Sculpture::plain, body.right * 0.05f, body.right * 0.04f);
    // Its eye, aerial and gun.
    to.Add(at(0, 0.0f, 0.17f), at(0, -0.02f, 0.19f), 0.072f, 0.064f, 0x12161E);
    to.Add(at(0, -0.01f, 0.225f), at(0, -0.01f, 0.232f), 0.038f, 0.034f, isOn ? light : dark,
           isOn ? Sculpture::innerGlowing : Sculpture::inner);
    to.Add(at(0.015f, 0.01f, 0.262f), at(0.015f, 0.01f, 0.262f), 0.012f, 0.012f, white, Sculpture::innerGlowing);
    to.Add(at(0, 0.15f, -0.08f), at(0, 0.28f, -0.14f), 0.012f, 0.007f, dark);
    to.Add(at(0, 0.285f, -0.142f), at(0, 0.285f, -0.142f), 0.016f, 0.016f, std::sin(turn * 3) > 0 ? light : dark, Sculpture::innerGlowing);
    to.Add(at(0, -0.18f, -0.02f), at(0, -0.18f, 0.1f), 0.045f, 0.04f, steel);
    for (const float side : {1.f, -1.f}) {
        to.Add(at(0.035f * side, -0.19f, 0.06f), at(0.035f * side, -0.19f, 0.3f), 0.022f, 0.018f, dark);
        to.Add(at(0.15f * side, 0.04f, 0), at(0.15f * side, 0.03f, 0.06f), 0.02f, 0.02f, light, Sculpture::innerGlowing);
        for (const float end : {1.f, -1.f}) {
            const Vec3 hub = at(0.44f * side, 0.05f, 0.33f * end);
            to.Add(at(0.13f * side, 0.01f, 0.07f * end), hub, 0.038f, 0.024f, steel);
            to.Add(hub + body({0, -0.035f, 0}), hub + body({0, 0.045f, 0}), 0.044f, 0.036f, dark);
            to.Add(hub + body({0, -0.05f, 0}), hub + body({0, -0.13f, 0}), 0.014f, 0.011f, dark);
        }
    }
    to.Paint();
    if (s.tints.flat.a) return;
    for (const float side : {1.f, -1.f})
        for (const float end : {1.f, -1.f})
            PaintRotor(solids, at(0.44f * side, 0.105f, 0.33f * end), body, isOn ? turn * 17 * side * end + end : 0.6f * side, isOn);
}

}  // namespace Platform::People
