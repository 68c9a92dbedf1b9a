#include "platform/scene/people/bones.h"

#include "platform/scene/people/arms.h"
#include "platform/scene/people/posture.h"

namespace Platform::People {
namespace {

/// Degrees; none to who is behind him.
float OpenTo(Vec3 eye) {
    const Vec3 way = Unit({eye.x, 0, eye.z});
    return 30 * way.x * std::clamp(1 + 1.5f * way.z, 0.f, 1.f);
}

/// Puts a body together from its hips outwards: trunk and head, the right hand with its weapon, the left hand, legs.
class Builder {
public:
    Builder(const Look& look, const Stance& stance, Vec3 eye)
        : s(stance),
          pose(PostureOf(stance, {look.isWoman ? 1.6f : 1, look.width > 1.2f ? 1.4f : 1, look.width / look.height, OpenTo(eye)})),
          h(look.height),
          w(look.width) {}

    Bones Build() {
        PlaceTrunk();
        b.at[ShoulderR] = collar + trunk(Place(shoulder) + Vec3{0, -0.02f, 0});
        b.at[ShoulderL] = collar + trunk(Place(shoulder * -1) + Vec3{0, -0.02f, 0});
        PlaceRightHand();
        AimWeapon();
        PlaceLeftHand();
        PlaceLeg(RFoot, ThighR, 1);
        PlaceLeg(LFoot, ThighL, -1);
        for (Vec3& joint : b.at) joint.y = std::max(joint.y, 0.055f);  // nobody sinks into the ground
        TurnLimbs();
        return b;
    }

private:
    Vec3 Place(Vec3 p) const { return {p.x * w, p.y * h, p.z * h}; }

    void PlaceTrunk() {
        // A blow bends whom it hits away from where it came from.
        const bool isStruck = s.now == Motion::Hit || s.now == Motion::Dead;
        const float blow = std::max(Shock(s.hit) * 20, isStruck ? Shock(0.1f + s.part * 1.4f) * 32 : 0), from = s.hitFrom * degree,
                    back = -blow * std::cos(from), aside = -blow * std::sin(from);

        const float bend = v[Bend] + back - kick * grip.kick * 60, tip = v[Tip] + aside;
        trunk = Frame{}.Turned(v[Turn] - kick * grip.kick * 40, bend, tip);
        const float upright = std::max(0.f, trunk.up.y);
        hips = Frame{}.Turned(v[HipTurn], v[Bend] * lies, v[HipTilt]);
        const Frame head =
            trunk.Turned(v[Gaze] - v[Turn] * upright, v[Nod] - (v[Bend] * 0.6f + back * 0.8f) * upright, v[Cock] - tip * 0.5f * upright);

        b.at[Hip] = Place(pose.At(HipX)) + Vec3{-aside * 0.002f, 0, back * 0.002f};
        b.at[Waist] = b.at[Hip] + (hips.up * 0.15f + trunk.up * 0.05f) * h;
        b.at[Chest] = b.at[Hip] + (hips.up * 0.15f + trunk.up * (0.315f + 0.008f * v[Breath])) * h;
        collar = b.at[Chest] + trunk.up * ((0.06f + 0.008f * v[Breath]) * h);
        b.at[Head] = collar + (trunk.up * 0.075f + head.up * 0.215f + head.ahead * 0.03f) * h;
        b.frames[Hip] = hips;
        b.frames[Waist] = b.frames[Chest] = trunk;
        b.frames[Head] = head;
    }

    /// Between poses a hand keeps its distance, and passes in front of the shoulder rather than through it.
    Vec3 HandOf(Channel c, float side) const {
        const Vec3 arm = shoulder * side, direct = pose.At(c) - arm;
        const float reach = v[c + 3u], lack = std::max(0.f, reach - direct.Length());
        const Vec3 way = direct + Vec3{0.45f * side, 0, 0.9f} * (1.5f * lack);
        return collar + trunk(Place(arm + way * (reach / std::max(way.Length(), 0.12f))));
    }

    /// Behind and below, but outwards and ahead when the hand is raised.
    Vec3 ElbowOf(Vec3 from, Vec3& to, float side) const {
        const float raised = Eased(((to - from).Dot(trunk.up) / h + 0.15f) / 0.35f);
        return Bent(from, to, 0.3f * h, trunk(Between({0.62f * side, -0.62f, -0.45f}, {0.55f * side, -0.7f, 0.4f}, raised)));
    }

    /// As the pose says, as the weapon is carried, or on the target.
    void PlaceRightHand() {
        Vec3 hand = HandOf(Right, 1);
        if (carry > 0) hand = Between(hand, collar + trunk(Place(grip.carried)), carry);
        if (aim > 0) hand = Between(hand, collar + Place(grip.aimed + Vec3{0, 0.02f * kick, -grip.kick * kick}), aim);
        b.at[ElbowR] = ElbowOf(b.at[ShoulderR], hand, 1);
        b.at[HandR] = hand;
    }

    void AimWeapon() {
        const Vec3 hand = b.at[HandR], forearm = Unit(hand - b.at[ElbowR]), point = trunk(pose.At(Point)), target{0, 1.2f * h, 7};
        b.aim =
            isGun ? Unit(forearm + Vec3{0, -0.1f, 0}) : Unit(point + (forearm + Vec3{0, 0.3f, 0.12f}) * std::max(0.f, 1 - point.Length()));
        if (carry > 0) b.aim = Unit(Between(b.aim, Unit(trunk(grip.way)), carry));
        if (aim > 0) b.aim = Unit(Between(b.aim, Unit(target - hand + Vec3{0, 7 * grip.climb * degree * kick, 0}), aim));
        b.over = Cross(b.aim, Unit(Cross(Vec3{0, 1, 0.001f}, b.aim)));
    }

    void PlaceLeftHand() {
        Vec3 hand = HandOf(Left, -1);
        const float hold = isGun ? v[Hold] * (IsLong(s.arm) ? std::max(carry, aim) : aim) : 0;
        if (hold > 0) hand = Between(hand, b.at[HandR] + (b.aim * grip.hold.x + b.over * grip.hold.y) * h, hold);
        b.at[ElbowL] = ElbowOf(b.at[ShoulderL], hand, -1);
        b.at[HandL] = hand;
    }

    void PlaceLeg(size_t c, Joint thigh, float side) {
        const Joint knee = Joint(thigh + 1), foot = Joint(thigh + 2);
        const Frame flat = Frame{}.Turned(v[c + 4], 0, 0), sole = flat.Turned(0, v[c + 3], 0);
        const Vec3 pivot{0, -0.075f, v[c + 3] > 0 ? 0.13f : -0.05f};  // of the toes or the heel, from the ankle
        const Vec3 ankle = Place({v[c], v[c + 1], v[c + 2]}) + (flat(pivot) - sole(pivot) + Vec3{0, 0.075f, 0}) * h;
        b.at[thigh] = b.at[Hip] + hips(Place({0.088f * side, -0.05f, 0}));
        b.at[foot] = ankle;
        b.at[knee] = Bent(b.at[thigh], b.at[foot], 0.417f * h,
                          hips.ahead + flat.ahead * (0.7f * (1 - lies)) + hips.up * 0.6f + hips.right * (0.12f * side));
        b.at[foot] = Between(b.at[foot], ankle, 0.8f);
        b.frames[foot] = sole;
    }

    /// What is up on a limb is back along its bone.
    void TurnLimbs() {
        for (const Joint start : {ShoulderR, ShoulderL, ThighR, ThighL}) {
            const bool isLeg = start >= ThighR;
            for (size_t i = 0; i < (isLeg ? 2 : 3); ++i) {
                const size_t joint = start + i, upper = i == 2 ? joint - 1 : joint;
                Frame& f = b.frames[joint];
                f.up = Unit(b.at[upper] - b.at[upper + 1]);
                f.right = Unit(Cross(f.up, (isLeg ? hips.ahead : trunk.ahead) + trunk.up * 0.01f));
                f.ahead = Cross(f.right, f.up);
            }
        }
    }

    const Stance& s;
    const Posture pose;
    const std::array<float, channelCount>& v = pose.v;
    const float h, w;
    const Grip& grip = GripOf(s.arm);
    const bool isGun = IsGun(s.arm);
    const float aim = isGun ? v[Aim] : 0, carry = isGun ? std::max(v[Carry], 1 - v[Free]) : grip.way == Vec3{} ? 0 : v[Carry];
    const float shot = s.now == Motion::Shoot && isGun && s.part < 1 ? s.part * float(grip.shots) : 0,
                kick = Shock(shot - std::floor(shot));
    const float lies = std::clamp((std::fabs(v[Bend]) - 40) / 45, 0.f, 1.f);

    Bones b;
    Frame trunk, hips;
    Vec3 collar;  // between the shoulders
};

}  // namespace

Frame Frame::Turned(float turn, float bend, float tip) const {
    const auto spin = [](Vec3& a, Vec3& b, float degrees) {  // from b towards a
        const float c = std::cos(degrees * degree), s = std::sin(degrees * degree);
        const Vec3 to = b * c + a * s;
        a = a * c - b * s;
        b = to;
    };
    Frame f = *this;
    spin(f.right, f.ahead, turn);
    spin(f.ahead, f.up, bend);
    spin(f.right, f.up, tip);
    return f;
}

Vec3 Bent(Vec3 from, Vec3& to, float bone, Vec3 towards) {
    Vec3 way = to - from;
    const float length = way.Length();
    if (length > 2 * bone) to = from + (way = way * (2 * bone / length));
    const Vec3 out = towards - way * (towards.Dot(way) / std::max(way.Dot(way), 1e-4f));
    return (from + to) * 0.5f + Unit(out) * std::sqrt(std::max(0.f, bone * bone - way.Dot(way) / 4));
}

Bones BonesOf(const Look& look, const Stance& stance, Vec3 eye) { return Builder(look, stance, eye).Build(); }

Held Dropped(const Look& look, const Stance& stance) {
    constexpr float slips = 0.2f, lies = 0.6f;  // parts of the fall
    Stance then = stance;
    then.part = std::min(stance.part, slips);
    if (stance.part > slips) then.blend = 1;
    const Bones bones = BonesOf(look, then);
    const float t = std::clamp((stance.part - slips) / (lies - slips), 0.f, 1.f);
    if (t <= 0) return {bones.at[HandR], bones.aim, bones.over};

    const float turn = (stance.seed % 2 ? 50.f : 115.f) * degree, side = stance.variant % 2 ? 0.75f : 0.6f;
    const Vec3 rest{side * look.width + 0.1f, 0.05f, 0.3f}, flat{std::sin(turn), 0, std::cos(turn)};
    const Vec3 at = Between(bones.at[HandR], rest, t) + Vec3{0, 1.1f * t * (1 - t), 0};
    const Vec3 aim = Unit(Between(bones.aim, flat, t) + Vec3{0, 1.5f * std::sin(t * 6.2832f) * (1 - t), 0});
    const Vec3 upright = Cross(aim, Unit(Cross(Vec3{0, 1, 0.001f}, aim))), onSide = Cross(aim, upright);
    return {at, aim, Unit(Between(upright, onSide, t))};
}

}  // namespace Platform::People
