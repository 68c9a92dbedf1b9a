#pragma once
#include <span>
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// How agents walk, the player and every mob alike. A tick takes them a tenth of their velocity further.
namespace Zorva::FieldExtensions {

/// Goes along dir, sliding along a wall that is in the way, and faces it.
void MoveAlong(Arena& field, Entity<Field>& agent, FixedPoint dir);
/// Goes toward a target for a tick, and not beyond it.
void StepTowards(Arena& field, Entity<Field>& agent, FixedPoint target);
void StepTowards(Arena& field, Entity<Field>& agent, const Entity<Field>& target);
/// The same with another velocity than its own.
void MoveTowards(Arena& field, Entity<Field>& agent, const Entity<Field>& target, Fixed velocity);
/// Goes along a path for a tick. The first point is where it began. Nothing is in the way: the path has seen to that.
void StepAlong(Entity<Field>& agent, std::span<const FixedPoint> path);

/// Takes an agent a tick nearer to a point: straight if nothing is in the way, else around it. Who is busy stays. False for what
/// is nowhere.
bool TryMoveTo(Arena& field, Entity<Field>& agent, FixedPoint target);
/// The same by a path in any case, for who need not break anything off; false for all others.
bool TryNavigateTo(Arena& field, Entity<Field>& agent, FixedPoint target, NavGridLayer layer);

/// How fast an agent is in this tick. One whose kind has no speed leaves the field.
EntityAction UpdateVelocity(Arena& field, Entity<Field>& agent, const Stats& stats, const Agent& kind);
/// The player's stick: half way is half the speed.
void Move(Arena& field, const Input::Move& command);

}  // namespace Zorva::FieldExtensions
