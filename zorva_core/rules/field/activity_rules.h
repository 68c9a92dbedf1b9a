#pragma once
#include "velmora/ecs/entity.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

/// What agents do: one thing at a time.
namespace Zorva::AgentExtensions {

/// Whether this is a player who has entered the field and got ready.
bool IsPlayerActive(const Entity<Field>& entity);

/// Starts an activity whatever the agent was doing.
Entity<Field>& SetActivity(Entity<Field>& agent, ActivityType activity);
/// Whoever is not dead moves again, and has nothing in view.
void StopActivity(Entity<Field>& agent);

}  // namespace Zorva::AgentExtensions
