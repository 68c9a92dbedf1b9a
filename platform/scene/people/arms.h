#pragma once
#include <span>

#include "platform/scene/figure.h"

namespace Platform::People {

/// A weapon along its own axis from the hand.
struct ArmPart {
    float from, to, up, radiusFrom, radiusTo;
    uint32_t colour;

    bool IsLit() const { return colour == 0x59E8FF || colour == 0x7DF3FF || colour == 0xFF5B4D; }
    bool IsDark() const { return (colour >> 8 & 0xFF) < 0x48; }  // grips and barrels
};
std::span<const ArmPart> PartsOf(Arm arm);

/// How a weapon is held: where the right hand carries it and where it points then, both as the trunk stands; where the hand is when it
/// aims; where the left hand holds it, along the barrel and above; what a shot does: how far it kicks back and climbs, and how many there
/// are.
struct Grip {
    Vec3 carried, way, aimed;
    Vec2 hold;
    float kick, climb;
    int shots;
};
const Grip& GripOf(Arm arm);

constexpr bool IsGun(Arm arm) { return arm >= Arm::Pistol; }
constexpr bool IsLong(Arm arm) { return arm >= Arm::Smg; }

}  // namespace Platform::People
