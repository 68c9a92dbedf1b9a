#include "platform/scene/people/beasts.h"
#include "platform/scene/people/bones.h"
#include "platform/scene/people/gait.h"
#include "platform/scene/people/sculpture.h"

namespace Platform::People {
namespace {

constexpr Rgba neon{0x59E8FF};
constexpr uint32_t furs[] = {0x8A5A38, 0x4A4248, 0xC79A62, 0x6E6A70};

/// A dog at one moment: what it does as parts from 0 to 1, and how its trunk lies then.
class Dog {
public:
    Dog(Solids& solids, bool isMadeOfSteel, const Stance& stance) : to(solids, stance), isSteel(isMadeOfSteel), s(stance) {}

    void Paint() {
        const Vec3 chest = At(0, 0.02f + 0.006f * std::sin(turn), 0.24f - 0.03f * flex), rump = At(0, -0.01f, -0.27f + 0.04f * flex);
        to.Add(chest, rump, 0.142f, 0.116f, fur);
        AddHead(chest);
        AddTail(rump);
        for (const float side : {1.f, -1.f}) {
            if (isSteel)
                to.Add(At(0.12f * side, 0.07f, 0.2f), At(0.1f * side, 0.08f, -0.2f), 0.018f, 0.016f, neon, Sculpture::innerGlowing);
            for (const float end : {1.f, -1.f}) AddLeg(side, end);
        }
        to.Paint();
    }

private:
    Vec3 At(float x, float y, float z) const { return middle + body({x, y, z}); }

    void AddHead(Vec3 chest) {
        const float nods = guards     ? -0.07f
                           : sleeps   ? -0.1f
                           : pace > 0 ? 0.02f * std::sin(steps * 12.566f)
                                      : 0.012f * std::sin(turn),
                    looks = !isIdle   ? 0
                            : isSteel ? 24 * std::round(1.4f * std::sin(turn))  // it jerks from one place to the next
                                      : 14 * std::sin(turn * 0.5f) + 16 * sniffs * std::sin(turn * 5);
        const Frame head = body.Turned(looks, guards ? 12 : sits ? 30 : 22 * leap + 34 * sniffs, 0);
        const Vec3 skull =
            At(0.07f * sniffs * std::sin(turn * 3), 0.25f + nods - 0.04f * leap - 0.4f * sniffs, 0.42f + 0.05f * leap + 0.06f * sniffs);
        const auto on = [&](float x, float y, float z) { return skull + head({x, y, z}); };
        const Vec3 nape = chest + body({0, 0.05f, 0.04f}), throat = on(0, -0.03f, -0.02f);
        to.Add(nape, throat, 0.112f, 0.082f, fur);
        if (!isSteel) to.Add(Between(nape, throat, 0.5f), Between(nape, throat, 0.62f), 0.101f, 0.098f, 0xD9333F, Sculpture::inner);
        to.Add(on(0, 0, 0), on(0, -0.012f, 0.06f), 0.1f, 0.082f, fur);
        const float pants = isIdle && !isSteel ? 0.008f + 0.006f * std::sin(turn * 6) : 0,
                    bite = leap * 0.05f + (guards ? 0.012f : 0) + pants;
        to.Add(on(0, -0.02f, 0.1f), on(0, -0.026f, 0.205f), 0.06f, 0.042f, isSteel ? dark : pale);
        to.Add(on(0, -0.058f - bite * 0.5f, 0.09f), on(0, -0.058f - bite, 0.185f), 0.038f, 0.026f, dark);
        to.Add(on(0, 0.0f, 0.235f), on(0, -0.006f, 0.24f), 0.022f, 0.02f, 0x14100F, Sculpture::inner);
        for (const float side : {1.f, -1.f}) {
            to.Add(on(0.062f * side, 0.075f, -0.005f), on(0.085f * side, guards ? 0.1f : 0.165f, guards ? -0.08f : -0.02f), 0.038f, 0.012f,
                   dark);
            to.Add(on(0.052f * side, 0.03f, 0.085f), on(0.055f * side, 0.026f, 0.088f), 0.0155f, 0.0155f,
                   isSteel ? Rgba(0xFF4D5E) : Rgba(0x1A1210), isSteel ? Sculpture::innerGlowing : Sculpture::inner);
        }
    }

    void AddTail(Vec3 rump) {
        const float wag = isSteel || guards || down > 0 ? 0 : std::sin(turn * (isIdle ? 4 : 1)) * 0.11f;
        const float raised = guards || down > 0.5f ? -0.04f : 0.1f;
        const Vec3 root = rump + body({0, 0.06f, -0.09f}), bend = root + body({wag * 0.6f, raised, -0.13f});
        to.Add(root, bend, 0.04f, 0.032f, isSteel ? dark : fur);
        to.Add(bend, bend + body({wag * 0.8f, raised * 1.4f, raised > 0 ? -0.05f : -0.13f}), 0.032f, 0.02f, isSteel ? fur : pale);
    }

    Vec3 PawOf(float side, float end, Vec3 hip) const {
        Gait gait = GaitOf(std::min(pace, 2.f));
        gait.stride *= DogStride(pace);
        // A trot sets down the feet across; in a gallop both hind feet follow both fore feet.
        const float shift = pace > 1 ? (end > 0 ? 0 : 0.45f) + (side > 0 ? 0.08f : 0) : side * end > 0 ? 0 : 0.5f;
        const Step step = StepAt(gait, steps + shift);
        const float moves = std::min(1.f, pace * 2);
        Vec3 paw{0.088f * side, 0.035f + step.up * 0.55f * moves, (end > 0 ? 0.26f : -0.3f) + step.along * moves};
        if (sits) paw = end > 0 ? Vec3{0.08f * side, 0.035f, 0.2f} : Vec3{0.14f * side, 0.035f, 0.04f};
        if (leap > 0) paw = Between(paw, hip + body({0, -0.22f, end > 0 ? 0.3f : -0.34f}), leap);
        const Vec3 curled{0.13f * side, 0.035f, end > 0 ? 0.42f : -0.08f}, fallen = hip + body({0.02f * side, -0.36f, 0.1f * end});
        return down > 0 ? Between(paw, sleeps ? curled : fallen, down) : paw;
    }

    void AddLeg(float side, float end) {
        const Vec3 hip = end > 0 ? At(0.085f * side, -0.03f, 0.23f - 0.03f * flex) : At(0.08f * side, -0.02f, -0.27f + 0.04f * flex);
        Vec3 ankle = PawOf(side, end, hip);
        const Vec3 knee = Bent(hip, ankle, end > 0 ? 0.232f : 0.25f, body({0, 0, end > 0 ? -1.f : 1.f}));
        to.Add(hip, knee, end > 0 ? 0.072f : 0.092f, end > 0 ? 0.045f : 0.052f, isSteel ? fur : fur.Darker(0.06f));
        to.Add(knee, ankle, isSteel ? 0.034f : 0.042f, 0.029f, isSteel ? dark : fur.Darker(0.1f));
        to.Add(ankle, ankle + Vec3{0, -0.004f, 0.045f}, 0.035f, 0.03f, isSteel ? dark : pale);
        if (isSteel) to.Add(knee, knee, 0.04f, 0.04f, neon, Sculpture::innerGlowing);
    }

    Sculpture to;
    const bool isSteel;
    const Stance& s;
    const Rgba fur = isSteel ? Rgba(0x9FB0C0) : Pick(furs, s.seed, 1), dark = isSteel ? Rgba(0x4A5668) : fur.Darker(0.38f),
               pale = isSteel ? Rgba(0xDCE6EE) : fur.Mixed(0xF2DEC0, 0.55f);

    const bool isIdle = s.now == Motion::Idle, sits = s.now == Motion::Sit || s.now == Motion::Talk, sleeps = s.now == Motion::Sleep,
               guards = s.now == Motion::Guard || s.now == Motion::Aim, strikes = s.now == Motion::Strike;
    const float turn = s.part * 6.2832f, pace = PaceOf(s), steps = s.now == Motion::Run || s.now == Motion::Walk ? s.part : s.steps;
    const float leap = strikes ? std::sin(std::clamp((s.part - 0.25f) / 0.5f, 0.f, 1.f) * 3.1416f) : 0,
                coil = strikes && s.part < 0.3f ? std::sin(s.part / 0.3f * 3.1416f) : 0;
    const float fall = s.now == Motion::Dead ? Eased(s.part * 1.6f) : 0, down = sleeps ? 1 : fall;
    const float flex = pace > 1 ? std::sin(steps * 6.2832f) * std::min(1.f, pace - 1) : 0;  // a gallop bends the back

    // When it is bored it sniffs at the ground, or shakes itself from head to tail.
    const float bored = isIdle && s.variant > 0 ? std::sin(std::clamp(s.part, 0.f, 1.f) * 3.1416f) : 0,
                sniffs = s.variant % 2 ? Eased(bored * 1.6f) : 0,
                shakes = s.variant > 0 && s.variant % 2 == 0 && bored > 0.6f ? std::sin(s.part * 150) * (bored - 0.6f) : 0;

    const float high = 0.53f + 0.03f * std::fabs(flex) + 0.16f * leap - 0.1f * coil - (guards ? 0.05f : 0) - 0.38f * down;
    const Frame body =
        Frame{}.Turned(0, (guards ? 5 : 0) - 22 * leap + 6 * coil + 7 * flex - (sits ? 36 : 0) + 9 * sniffs, 84 * fall + 40 * shakes);
    const Vec3 middle{0, sits ? 0.42f : high, 0.26f * leap + (sits ? -0.04f : 0)};
};

}  // namespace

float DogStride(float pace) { return pace > 1 ? 0.62f : 0.6f; }

void PaintDog(Solids& solids, bool isSteel, const Stance& stance) { Dog(solids, isSteel, stance).Paint(); }

}  // namespace Platform::People
