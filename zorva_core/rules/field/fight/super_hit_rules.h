#pragma once
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// The special blow that some weapons have. It is the player's alone, always hits hard, and needs a rest afterwards.
namespace Zorva::SuperHitExtensions {

/// Whether the player can do it with what he holds, and else why not. Without a target he strikes the air.
CanCastResult CanCastSuperHit(const Arena& field, const Entity<Field>& target = Entity<Field>::Nobody());

/// When a super hit falls and when it is over, in ticks after its start.
struct Times {
    uint32_t blow, end;
};
Times TimesOf(ActivityType superHit);

/// The blow itself, for all kinds alike.
ActivityAction Strike(Arena& field, Entity<Field>& agent, Tick started);

// Commands
void Cast(Arena& field, const Input::CastSuperHit& command);

}  // namespace Zorva::SuperHitExtensions
