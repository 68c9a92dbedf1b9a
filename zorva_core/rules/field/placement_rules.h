#pragma once
#include "velmora/ecs/entity.h"
#include "velmora/geometry/fixed_point.h"
#include "zorva_core/spaces/common.h"

namespace Zorva {

class Arena;

/// Where things are in a field. What has no placement is far from everything.
namespace FieldExtensions {

inline FixedPlacement GetPlacement(const Placement& placement) { return {placement.x, placement.y, placement.r}; }
FixedPoint GetPosition(const Entity<Field>& entity);
/// To the rim of the target: below 0 inside it.
Fixed DistanceTo(const Entity<Field>& source, const Entity<Field>& target);

Entity<Field>& SetPlacement(Entity<Field>& entity, const FixedPlacement& placement);
/// Moves what stands in a wall to where one can walk.
void FixPlacement(Arena& field, Entity<Field>& entity);

}  // namespace FieldExtensions
}  // namespace Zorva
