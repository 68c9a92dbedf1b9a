#pragma once
#include "velmora/ecs/entity.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/field.h"

/// How mobs notice others, and how they become friends and enemies.
namespace Zorva::FieldExtensions {

/// Whether a mob with these senses notices a target there: all around it when it is near, and further away if it looks there. Who
/// sneaks is noticed only by those who look.
bool IsAware(const Field::Aware& senses, const Entity<Field>& target, const LocateResult& there);
bool IsAware(const Entity<Field>& mob, const Entity<Field>& target);
Entity<Field>& SetDefaultAware(Entity<Field>& mob);

/// Turns a mob on somebody. Who is after him for the same reason already goes on without a new start.
Entity<Field>& SetAgro(Entity<Field>& mob, uint32_t targetId, AgroState state);

Entity<Field>& TurnToEnemy(Entity<Field>& mob, uint32_t targetId);
Entity<Field>& TurnToFriend(Entity<Field>& mob);
/// Whether anybody lives in the field who is not on the player's side.
bool HasAnyAliveEnemies(const Space<Field>& field);
/// Whether anybody is after him who has not lost sight of him.
bool IsHunted(const Space<Field>& field, const Entity<Field>& target);

}  // namespace Zorva::FieldExtensions
