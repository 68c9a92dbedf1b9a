#pragma once
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// Who may hit whom, and how a fight begins. The player and mobs ask the same.
namespace Zorva::AttackExtensions {

/// Whether they are in different teams. Who is in none is nobody's enemy.
bool IsHostileTo(const Entity<Field>& agent, const Entity<Field>& target);
/// Whether a blow that is under way hurts it: it lives, and is a mob or a player who is ready.
bool CanBeAttackTarget(const Entity<Field>& target);
/// Whether it can be aimed at as well.
bool CanBeAttacked(const Entity<Field>& target);

/// Without a target it is a blow into the air. How far the target is does not matter here.
CanAttackResult CanAttack(const Arena& field, const Entity<Field>& agent, const Entity<Field>& target = Entity<Field>::Nobody());
/// Strikes if that is possible and the target in reach.
bool TryAttack(const Arena& field, Entity<Field>& agent, const Entity<Field>& target = Entity<Field>::Nobody());
void TryReload(const Arena& field, Entity<Field>& agent);
bool TryEnterStun(const Arena& field, Entity<Field>& agent, uint8_t ticks);

// Commands
void Attack(Arena& field, const Input::Attack& command);
void Reload(Arena& field);

}  // namespace Zorva::AttackExtensions
