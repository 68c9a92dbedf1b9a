#include "zorva_core/rules/field/ground/obstacle_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {
namespace FieldObstacles {

void FillObstaclesFrom(NavGrid& grid, const Space<SpawnInfo>& spawns, const FixedPlacement& frame) {
    for (const auto& [spawn, obstacle, placement] : spawns.With(SpawnInfo::obstacle, SpawnInfo::placement)) {
        if (spawn.Has(SpawnInfo::dynamic)) continue;
        grid.FillObstacle(FieldExtensions::GetObstacle(obstacle, frame.Transform(FieldExtensions::GetPlacement(placement))));
    }
}

void BuildStaticObstacles(Arena& field) { FillObstaclesFrom(field.grid, field.info[FieldInfo::spawnInfoSubspace], FixedPlacement::zero); }

void RestoreFieldEntityObstacles(Arena& field, const Entity<Field>& entity) {
    if (!entity.Has(Field::placement)) return;
    const auto& prefab = field.world.refs.prefabs[entity[Field::prefab].prefabId];
    FillObstaclesFrom(field.grid, prefab[PrefabInfo::spawnInfoSubspace], FieldExtensions::GetPlacement(entity[Field::placement]));
}

void RestoreFieldObstacles(Arena& field) {
    for (const auto& entity : field) RestoreFieldEntityObstacles(field, entity);
}

}  // namespace FieldObstacles

namespace FieldExtensions {

NavGridObstacle GetObstacle(const Obstacle& obstacle, const FixedPlacement& placement) {
    return {{placement, {obstacle.rx, obstacle.ry}, obstacle.shape}, obstacle.mask};
}

Entity<Field>& EnsurePrefabComponents(Arena& field, Entity<Field>& entity) {
    if (!entity.Has(Field::prefab, Field::placement)) return entity;
    const auto& prefab = field.world.refs.prefabs[entity[Field::prefab].prefabId];
    if (const auto* thickness = prefab.Get(PrefabInfo::thickness)) entity.Set(Field::thickness, *thickness);
    for (const auto& [spawn, obstacle, dynamic] : prefab[PrefabInfo::spawnInfoSubspace].With(SpawnInfo::obstacle, SpawnInfo::dynamic))
        entity.Set(Field::obstacle, obstacle);
    FieldObstacles::RestoreFieldEntityObstacles(field, entity);
    return entity;
}

}  // namespace FieldExtensions
}  // namespace Zorva
