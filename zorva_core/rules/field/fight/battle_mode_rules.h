#pragma once
#include "zorva_core/world/arena.h"

/// Who fights is in battle mode, in which one walks slower, and a little longer; the player also for as long as he wishes.
namespace Zorva::BattleModeRules {

/// The player's wish, which he repeats in every tick.
void Maintain(Arena& field);
/// Whoever strikes, reloads or the like comes into battle mode.
void Enter(Arena& field);
EntityAction Leave(Arena& field, Entity<Field>& agent, const Field::BattleMode& mode);

}  // namespace Zorva::BattleModeRules
