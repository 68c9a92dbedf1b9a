#pragma once
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/perk_info.h"
#include "zorva_core/world/arena.h"

/// Casting an active perk: the power takes effect some ticks after the start, unless the caster is interrupted.
namespace Zorva {
namespace CastExtensions {

/// Whether an agent can cast a perk at somebody, or at nobody, and else why not.
CanCastResult CanCast(const Arena& field, const Entity<Field>& caster, const Entity<Field>& target, const Entity<PerkInfo>& perk,
                      int32_t level);
void UncheckedCast(Arena& field, Entity<Field>& caster, const Entity<Field>& target, const Entity<PerkInfo>& perk, int32_t level);
bool TryCast(Arena& field, Entity<Field>& caster, const Entity<Field>& target, const Entity<PerkInfo>& perk, int32_t level);

/// The cast itself, for all powers alike.
ActivityAction Perform(Arena& field, Entity<Field>& caster, Tick started);
/// Mobs with a perk think of it now and then, and come near enough to cast it.
EntityAction Plan(Arena& field, Entity<Field>& mob, const Field::Agro& agro);

// Commands
void Cast(Arena& field, const Input::Cast& command);

}  // namespace CastExtensions

namespace UserExtensions {

/// The same for the player, whom it costs charge and toxicity.
CanCastResult CanCast(const Arena& field, const Entity<Field>& target, const Entity<PerkInfo>& perk, int32_t level);

}  // namespace UserExtensions
}  // namespace Zorva
