#include "Game/scenes/arena/people/deed.h"

#include <algorithm>
#include <cmath>

namespace Game {
namespace {

using Platform::Motion;
using enum Zorva::ActivityType;

// clang-format off
/// What is missing here is done standing.
constexpr Deed deeds[] = {
    {.type = Loot, .motion = Motion::Loot}, {.type = Unlock, .motion = Motion::Use},
    {.type = Attack, .motion = Motion::Strike, .variants = 3, .lands = 0.5f},
    {.type = Reload, .motion = Motion::Reload, .rests = true},
    {.type = Death, .motion = Motion::Dead, .variants = 4, .rests = true}, {.type = Wakeup, .motion = Motion::Rise, .rests = true},
    {.type = Shower, .motion = Motion::Wash},
    {.type = FinishOff, .motion = Motion::Finish, .lands = 0.46f}, {.type = ChargeEnd, .motion = Motion::Finish, .lands = 0.46f},
    {.type = Fatality, .motion = Motion::Beaten},
    {.type = Sleep, .motion = Motion::Sleep}, {.type = SleepIn, .motion = Motion::Sleep}, {.type = SleepOut, .motion = Motion::Rise, .rests = true},
    {.type = Backup, .motion = Motion::Cast, .variant = 3},
    {.type = Stun, .motion = Motion::Stunned},
    {.type = CastStun, .motion = Motion::Cast, .lands = 0.46f}, {.type = CastIronFist, .motion = Motion::Cast, .lands = 0.46f},
    {.type = CastProjectile, .motion = Motion::Cast, .lands = 0.46f},
    {.type = CastRush, .motion = Motion::Cast, .variant = 1, .lands = 0.44f}, {.type = CastStomp, .motion = Motion::Cast, .variant = 1, .lands = 0.44f},
    {.type = CastJammer, .motion = Motion::Cast, .variant = 2, .lands = 0.42f}, {.type = CastShield, .motion = Motion::Cast, .variant = 2, .lands = 0.42f},
    {.type = CastStealth, .motion = Motion::Cast, .variant = 2, .lands = 0.42f}, {.type = CastControl, .motion = Motion::Cast, .variant = 3, .lands = 0.3f},
    {.type = Headache, .motion = Motion::Headache}, {.type = Joke, .motion = Motion::Joke, .rests = true},
    {.type = EmoteApproval, .motion = Motion::Approve}, {.type = EmoteDance, .motion = Motion::Dance, .variants = 4},
    {.type = EmoteWaveHand, .motion = Motion::Wave}, {.type = EmoteTpose, .motion = Motion::Spread, .rests = true},
    {.type = EmoteAngry, .motion = Motion::Angry}, {.type = EmoteFacepalm, .motion = Motion::Facepalm},
    {.type = CastSuperHitFastFists, .motion = Motion::Super, .lands = 0.6f}, {.type = CastSuperHitBatSmash, .motion = Motion::Super, .variant = 1, .lands = 0.54f},
    {.type = CastSuperHitKnifePuncture, .motion = Motion::Super, .variant = 2, .lands = 0.52f}, {.type = CastSuperHitShockerStun, .motion = Motion::Super, .variant = 3, .lands = 0.36f},
};
// clang-format on

constexpr float armsSpread = 0.5f;  // the part of that motion in which one stays as long as one likes

}  // namespace

Deed DeedOf(Zorva::ActivityType type, bool hasGun) {
    const auto* found = std::ranges::find(deeds, type, &Deed::type);
    Deed deed = found == std::end(deeds) ? Deed{.type = type} : *found;
    if (type == Attack && hasGun) deed.motion = Motion::Shoot, deed.variants = 1, deed.lands = 0;
    return deed;
}

float Deed::PartAt(float ticks) const {
    ticks = std::max(ticks, 0.f);  // the server may have it begin later than we thought
    const float whole = Platform::SecondsOf(motion, variant) * 10;
    if (!isTimed) {
        const float part = ticks / whole;
        return rests ? std::min(part, motion == Motion::Spread ? armsSpread : 1.f) : part - std::floor(part);
    }
    if (ticks >= float(end)) return 1;
    if (ticks < float(blow)) return lands * ticks / float(blow);
    const float since = ticks - float(blow);
    return motion == Motion::Shoot ? std::min(1.f, since / whole) : lands + (1 - lands) * since / float(end - blow);
}

}  // namespace Game
