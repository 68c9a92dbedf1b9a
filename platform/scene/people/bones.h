#pragma once
#include <array>
#include <cmath>

#include "platform/scene/people/wardrobe.h"

namespace Platform::People {

/// How something is turned.
struct Frame {
    Vec3 right{1, 0, 0}, up{0, 1, 0}, ahead{0, 0, 1};

    Vec3 operator()(Vec3 p) const { return right * p.x + up * p.y + ahead * p.z; }
    /// Degrees: to the right, forward, over to the right.
    Frame Turned(float turn, float bend, float tip) const;
};
inline Vec3 Unit(Vec3 v) { return v * (1 / std::max(v.Length(), 1e-4f)); }
inline Vec3 Between(Vec3 a, Vec3 b, float part) { return a + (b - a) * part; }
inline Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

/// Where a limb of two equal bones bends between its ends; what is out of reach is not reached.
Vec3 Bent(Vec3 from, Vec3& to, float bone, Vec3 towards);

/// How far a blow or a shot is felt: at once, then less and less.
inline float Shock(float part) { return part <= 0 || part >= 1 ? 0 : part < 0.15f ? part / 0.15f : (1 - part) * (1 - part) * 1.384f; }

/// Where all joints of a body are and how they are turned.
struct Bones {
    std::array<Vec3, jointCount> at;
    std::array<Frame, jointCount> frames;
    Vec3 aim, over;  // along the weapon, and what is up on it
};
/// Who rests stands a little open to an eye beside him, as he is turned; else he is a narrow column from there.
Bones BonesOf(const Look& look, const Stance& stance, Vec3 eye = {});

/// Where a weapon is: its grip, along it, and what is up on it.
struct Held {
    Vec3 at, aim, over;
};
/// Of someone who falls: it slips out of the hand, turns over and comes to lie beside.
Held Dropped(const Look& look, const Stance& stance);

}  // namespace Platform::People
