#pragma once
#include "zorva_core/rules/field/fight/hits.h"
#include "zorva_core/world/arena.h"

/// How health, shield, satiety, toxicity and charge of agents change. Every change leaves an entity of its own for one tick, which
/// screens show as a number that floats up. What has no health cannot be healed nor hurt.
namespace Zorva::AgentExtensions {

/// Takes a hit, whose amount is below 0: the shield first, then the agent.
void Damage(Arena& field, Entity<Field>& agent, int32_t amount, const DamageInfo& info = {}, bool isCrit = false);
void Heal(Arena& field, Entity<Field>& agent, int32_t amount, const HealInfo& info = {});
/// Heals or damages, as the sign says.
void ChangeHealth(Arena& field, Entity<Field>& agent, int32_t amount, const HealInfo& heal = {}, const DamageInfo& damage = {});

/// Only players eat and are poisoned.
void ChangeSatiety(Arena& field, Entity<Field>& agent, int32_t amount);
void ChangeToxicity(Arena& field, Entity<Field>& agent, int32_t amount);

/// One of the above.
void ChangeProp(Arena& field, Entity<Field>& agent, PropId prop, int32_t amount, const HealInfo& heal, const DamageInfo& damage);

void Charge(Entity<Field>& agent, int32_t amount);

/// Tells the screens of a change.
void CreateChanged(Arena& field, const Entity<Field>& agent, PropId prop, int32_t amount, bool isCrit = false, uint32_t fromEntityId = 0);

}  // namespace Zorva::AgentExtensions
