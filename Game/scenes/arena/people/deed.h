#pragma once
#include "platform/scene/figure.h"
#include "velmora/tick.h"
#include "zorva_core/spaces/enums.h"

namespace Game {

/// What somebody does, as it is seen: one of the ways of a motion, in the time that the rules give it.
struct Deed {
    Zorva::ActivityType type = Zorva::ActivityType::Move;
    Velmora::Tick startedTick;
    Platform::Motion motion = Platform::Motion::Idle;
    uint8_t variant = 0, variants = 1;
    float lands = 0;     // the part of the motion at which a blow falls
    bool rests = false;  // at the end of its motion, which otherwise comes round

    // Ticks after the start. What the rules leave open takes as long as its motion.
    uint32_t blow = 0, end = 0;
    bool isTimed = false;

    void FitInto(uint32_t blowTick, uint32_t endTick) { blow = blowTick, end = endTick, isTimed = true; }
    /// The part of the motion that is over so many ticks after the start: when the rules deal the damage, its blow lands.
    float PartAt(float ticks) const;
};

/// How an activity looks; not yet how long it takes.
Deed DeedOf(Zorva::ActivityType type, bool hasGun);

}  // namespace Game
