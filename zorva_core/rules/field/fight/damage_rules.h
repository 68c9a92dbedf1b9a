#pragma once
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/arena.h"

/// A hit is an entity of its own, which lives for a tick and refers to whom it hits. Whoever strikes leaves one; later in the tick
/// it becomes a loss of health.
namespace Zorva::AttackExtensions {

void DealDamage(Arena& field, const Entity<Field>& target, const Field::Damage& hit);
/// The same for a weapon.
void DealDamage(Arena& field, const Entity<Field>& source, const Entity<Field>& target, int32_t damage, const ItemInfo::Weapon& weapon,
                bool isCrit);

/// What a mob is made to withstand. Nobody is protected from plain blows.
WeaponCause GetProtection(const Arena& field, const Entity<Field>& target);
/// Whether it halves the damage of this weapon, which it does unless they are of the same kind.
bool CanDecreaseDamageByProtection(const Arena& field, const Entity<Field>& target, const Entity<ItemInfo>& weapon);
int32_t DecreaseDamageByProtection(const Arena& field, const Entity<Field>& target, const Entity<ItemInfo>& weapon, int32_t damage);

/// What armour leaves of a hit.
uint32_t GetLoss(const Field::Damage& hit, uint32_t armor);

}  // namespace Zorva::AttackExtensions

/// What becomes of hits, in the order of a tick.
namespace Zorva::DamageRules {

/// The armour of what the player wears. Mobs keep that of their kind.
EntityAction SumArmor(Arena& field, Entity<Field>& agent, const Stats& stats, const Inventory& equipment);
/// Whoever is hit leaves chests alone, dances no longer and calls nobody. Who is gone cannot be hit.
EntityAction Interrupt(Arena& field, Entity<Field>&, const Field::Damage&, const Field::Reference& victim);
EntityAction Apply(Arena& field, Entity<Field>&, const Field::Damage& hit, const Field::Reference& victim);

}  // namespace Zorva::DamageRules
