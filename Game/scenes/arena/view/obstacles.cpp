#include "Game/scenes/arena/view/obstacles.h"

#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/spawn_info.h"

namespace Game {
void EachObstacle(const Arena& field, const std::function<void(const Footprint&)>& action) {
    for (const auto& [point, obstacle, placement] :
         field.info[FieldInfo::spawnInfoSubspace].With(SpawnInfo::obstacle, SpawnInfo::placement))
        if (!point.Has(SpawnInfo::dynamic)) action(FootprintOf(placement, obstacle));
}

void EachWall(const Arena& field, const std::function<void(Platform::Vec2, Platform::Vec2)>& action) {
    EachObstacle(field, [&](const Footprint& foot) {
        if (foot.mask == NavGridMask::Wall && !foot.isRound) action(foot.middle, foot.half);
    });
    for (const auto& [point, prefab, placement] : field.info[FieldInfo::spawnInfoSubspace].With(SpawnInfo::prefab, SpawnInfo::placement)) {
        if (prefab.prefabId != officeDoor) continue;
        const Footprint foot = FootprintOf(placement, {doorDepth / 2, doorWidth / 2, FixedArea::Shape::Square, NavGridMask::Tall});
        action(foot.middle, foot.half);
    }
}

}  // namespace Game
