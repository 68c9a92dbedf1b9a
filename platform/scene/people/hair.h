#pragma once
#include <array>

#include "platform/scene/people/head.h"

namespace Platform::People {

/// What hair is like: how far it stands off, how much more above the brow, how wide it hangs; whether it is shaved up to the hair on top;
/// where its edge is (in centimetres from the middle of the head: the eyes are at 0, ears reach from -4 to 3, the chin is at -18) from the
/// nose to the right and all around, each 30 degrees further; and tails, buns and spikes.
struct HairStyle {
    float off, lift, wide;
    bool isShaved;
    std::array<float, 12> edge;  // 0 30 60 90 120 150 180 -150 -120 -90 -60 -30
    std::array<Lock, 6> extras;
};
const HairStyle& StyleOf(bool isWoman, uint8_t style);
/// A cap and a hood lie on a head as hair does.
extern const HairStyle capShape, hoodShape;

/// What looks away is seen from within. `isStubble` is where hair has been shaved off.
void PaintHair(Solids& solids, const NearHead& head, const HairStyle& style, bool behind, bool isStubble = false);

}  // namespace Platform::People
