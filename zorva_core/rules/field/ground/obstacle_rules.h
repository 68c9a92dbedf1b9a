#pragma once
#include "velmora/navigation/nav_grid.h"
#include "zorva_core/world/arena.h"

/// What stands in the way: obstacles of the field's design and of the templates that are placed in it.
namespace Zorva {
namespace FieldObstacles {

/// Fills the grid with the obstacles that never move, as seen from the frame in which they are described.
void FillObstaclesFrom(NavGrid& grid, const Space<SpawnInfo>& spawns, const FixedPlacement& frame);
/// The two halves of what a loaded field lacks: obstacles of its own design, then those of the things in it.
void BuildStaticObstacles(Arena& field);
void RestoreFieldObstacles(Arena& field);
void RestoreFieldEntityObstacles(Arena& field, const Entity<Field>& entity);

}  // namespace FieldObstacles

namespace FieldExtensions {

/// An obstacle in its place. It reaches rx to the sides of its heading, and ry along it.
NavGridObstacle GetObstacle(const Obstacle& obstacle, const FixedPlacement& placement);

/// Gives an entity that has got template and placement what the template brings: its radius and its obstacles.
Entity<Field>& EnsurePrefabComponents(Arena& field, Entity<Field>& entity);

}  // namespace FieldExtensions
}  // namespace Zorva
