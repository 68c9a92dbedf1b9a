#pragma once
#include "velmora/ecs/entity.h"
#include "velmora/geometry/fixed_point.h"
#include "velmora/navigation/nav_grid.h"
#include "zorva_core/spaces/common.h"

namespace Zorva {

class Arena;

/// Where things are in a field. What has no placement is far from everything.
namespace FieldExtensions {

inline FixedPlacement GetPlacement(const Placement& placement) { return {placement.x, placement.y, placement.r}; }
FixedPoint GetPosition(const Entity<Field>& entity);
/// To the rim of the target: below 0 inside it.
Fixed DistanceTo(const Entity<Field>& source, const Entity<Field>& target);

/// Where a target is, as the source sees it.
struct LocateResult {
    Fixed distance;  // to the target's rim
    Fixed angle;     // from where the source looks, in degrees
};
LocateResult Locate(const Entity<Field>& source, const Entity<Field>& target);
/// Of length 1; zero where there is no telling.
FixedPoint DirectionTo(const Entity<Field>& source, const Entity<Field>& target);
NavGrid::FixedRaycastResult RaycastTo(const Arena& field, const Entity<Field>& from, const Entity<Field>& to, NavGridLayer layer);

Entity<Field>& SetPlacement(Entity<Field>& entity, const FixedPlacement& placement);
/// Where a mob goes back to.
Entity<Field>& SetOrigin(Entity<Field>& entity, const FixedPlacement& placement);
/// Moves what stands in a wall to where one can walk.
void FixPlacement(Arena& field, Entity<Field>& entity);

}  // namespace FieldExtensions
}  // namespace Zorva
