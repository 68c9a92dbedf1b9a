#include "platform/scene/person.h"

#include <algorithm>

#include "platform/paint/painter.h"
#include "platform/scene/people/wardrobe.h"

namespace Platform {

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
    const bool isNear = isClose || isFace;
    const float narrow = std::max(1.f, (isNear ? 1.0f : 0.62f) * box.h / std::max(box.w, 1.f));
    if (isFace)
        camera.pose = Pose::Towards({0, height * 0.915f, 0}, 0, 3, 0.92f * narrow);
    else if (isClose)  // with both shoulders
        camera.pose = Pose::Towards({0, height * 0.86f, 0}, 0, 3, 1.5f * narrow * std::max(1.f, People::LookOf(key).width));
    else
        camera.pose = Pose::Towards({0, height * 0.49f, 0}, 0, 9, 4.3f * narrow);
    Solids solids(painter, camera, box);
    Stance stance{.now = motion,
                  .part = float(time / SecondsOf(motion, variant)),
                  .arm = arm,
                  .seed = seed,
                  .variant = variant,
                  .feeling = feeling,
                  .tints = tints};
    if (!isNear) {  // what it stands on
        solids.Stand({});
        solids.Glow({0, 0, 0}, 1.25f, white.Faded(0.22f), 0.3f);
        solids.Disc({0, 0, 0}, 0.64f, {0x0C1022, 0.75f});
        solids.Disc({0, 0.01f, 0}, 0.64f, {0xAEBBEA, 0.8f}, 0.615f);
        solids.Disc({0, 0.01f, 0}, 0.52f, {0xAEBBEA, 0.25f}, 0.508f);
    }
    // Neon from both sides, then the figure in a clear light.
    const float shift = isNear ? 0.007f : 0.011f,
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
