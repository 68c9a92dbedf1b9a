#pragma once
#include "velmora/ecs/entity.h"
#include "velmora/fixed.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

namespace Zorva {

class Arena;

/// What agents do: one thing at a time. Who has never begun anything moves.
namespace AgentExtensions {

/// Whether this is a player who has entered the field and got ready.
bool IsPlayerActive(const Entity<Field>& entity);
/// The user who plays this agent. Mobs have none.
Entity<User>& GetUserOrDefault(Arena& field, const Entity<Field>& agent);

/// In which one can walk, and battle mode goes on.
bool IsMovable(ActivityType activity);
/// Which put one into battle mode.
bool IsBattleable(ActivityType activity);
bool IsEmotion(ActivityType activity);
bool IsSuperHitCast(ActivityType activity);

/// Whether the agent can break off what it is doing for this: a blow only before it hits, a reload only in its first two thirds.
CanStartActivityResult CanStartActivity(const Arena& field, const Entity<Field>& agent, ActivityType activity);
/// The target is what the activity is about, such as the chest that is being opened.
bool TryStartActivity(const Arena& field, Entity<Field>& agent, ActivityType activity,
                      const Entity<Field>& target = Entity<Field>::Nobody());
void UncheckedStartActivity(Entity<Field>& agent, ActivityType activity, const Entity<Field>& target = Entity<Field>::Nobody());
/// Starts an activity whatever the agent was doing, and leaves its target.
Entity<Field>& SetActivity(Entity<Field>& agent, ActivityType activity);
/// Whoever is not dead moves again, and has nothing in view.
void StopActivity(Entity<Field>& agent);
/// Whether it does something that the player can end at will.
bool CanClearActivity(const Entity<Field>& agent);

/// How fast the agent is in battle mode; 1 out of it.
Fixed GetDecreaseFactorByActivity(const Arena& field, const Entity<Field>& agent);

/// Whether it is a mob that can turn on somebody, or on somebody else.
bool CanAgro(const Entity<Field>& agent);
bool CanSwitchAgro(const Entity<Field>& agent);

void OrientTowards(Entity<Field>& source, const Entity<Field>& target);

}  // namespace AgentExtensions
}  // namespace Zorva
