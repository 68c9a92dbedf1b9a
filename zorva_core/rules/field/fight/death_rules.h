#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// Whoever has no health left dies in the same tick, unless he is the player and his implant wakes him, or a mob that waits a
/// moment to be finished off.
namespace Zorva::DeathRules {

/// The player's implant may spend all his charge on his life.
void Defibrillate(Arena& field);
/// A mob that an augmented player has beaten may linger, as nobody's enemy.
EntityAction BeginFatality(Arena& field, Entity<Field>& mob, const Limited& health);
EntityAction EndFatality(Arena& field, Entity<Field>& mob, const Field::Fatality& fatality);
/// Leaves a corpse, with loot or without, and rewards the player for his kill.
EntityAction Die(Arena& field, Entity<Field>& agent, const Limited& health);

// Commands
void FinishOff(Arena& field, const Input::FinishOff& command);

}  // namespace Zorva::DeathRules

namespace Zorva::AttackExtensions {

/// Beaten, but not dead yet.
void EnterFatality(Entity<Field>& agent, uint32_t ticks);

}  // namespace Zorva::AttackExtensions
