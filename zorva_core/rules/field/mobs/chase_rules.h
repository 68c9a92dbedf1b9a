#pragma once
#include "zorva_core/world/arena.h"

/// What mobs do about their target, and what they do without one.
namespace Zorva::ChaseRules {

/// Comes near enough to the target, by the straight way or round what is in it, and strikes, shoots or reloads. The target is
/// forgotten only when there is nobody to fight any more, or nothing to fight with.
EntityAction Chase(Arena& field, Entity<Field>& mob, const Field::Agro& agro);
/// Walks back to where it was placed and looks where it looked.
EntityAction GoHome(Arena& field, Entity<Field>& mob, const Placement& at, const Placement& origin);
/// Some kinds fall asleep when there is nobody to fight. A target wakes them.
EntityAction Sleep(Arena& field, Entity<Field>& mob, const Activity& activity, const Agent& kind);

}  // namespace Zorva::ChaseRules
