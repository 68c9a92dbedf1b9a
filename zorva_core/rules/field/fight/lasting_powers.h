#pragma once
#include "zorva_core/world/arena.h"

/// Powers that go on when their cast is over, and how they end.
namespace Zorva::LastingPowers {

EntityAction EndShield(Arena& field, Entity<Field>&, const Field::Shield& shield);
EntityAction EndJammer(Arena& field, Entity<Field>&, const Field::Jammer& jammer);
/// Who was under control is on his old side again.
EntityAction EndControl(Arena& field, Entity<Field>& agent, const Field::Control& control);

/// What has a last tick, such as the time after a revival in which nothing hurts.
template <class R>
EntityAction EndAfter(Arena& field, Entity<Field>&, const R& effect) {
    return effect.removeTick < field.Now() ? EntityAction::DropComponents : EntityAction::Keep;
}

/// Nobody near a jammer can cast, its owner included.
void Jam(Arena& field);

/// Sneaking is poisonous.
void PoisonSneaker(Arena& field);
/// Whoever does more than walk, is hit or is full of poison is seen a moment later, which leaves time for a blow.
void EndStealth(Arena& field);

}  // namespace Zorva::LastingPowers
