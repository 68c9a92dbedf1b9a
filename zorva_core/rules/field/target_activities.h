#pragma once
#include "zorva_core/world/arena.h"

/// What agents do to something in front of them.
namespace Zorva::Activities {

/// One tick of work on a lock, by whoever it refers to. A lock without ticks opens at once.
EntityAction OpenLock(Arena& field, Entity<Field>& lock, const Field::Progress& progress, const Field::Reference& looter);
/// The player's body takes charge from a chest.
ActivityAction TakeCharge(Arena& field, Entity<Field>& agent, Tick started);
/// Whoever lies fatally wounded dies by this, which heals and charges the killer.
ActivityAction FinishOff(Arena& field, Entity<Field>& agent, Tick started);

}  // namespace Zorva::Activities
