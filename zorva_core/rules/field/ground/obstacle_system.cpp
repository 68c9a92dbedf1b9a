#include "zorva_core/rules/field/ground/obstacle_system.h"
#include "zorva_core/rules/field/ground/obstacle_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"

namespace Zorva {

void ObstacleSystem::Execute() {
    for (auto& [id, standing] : _standing) standing.isSeen = false;
    for (const auto& [entity, placement, obstacle] : _field.With(Field::placement, Field::obstacle)) {
        const auto draw = [&] { return FieldExtensions::GetObstacle(obstacle, FieldExtensions::GetPlacement(placement)); };
        auto found = _standing.find(entity.Id());
        if (found == _standing.end())
            found = _standing.insert({entity.Id(), {_field.grid.AddDynamicObstacle(draw()), placement, obstacle, true}}).first;
        Standing& standing = found->second;
        if (standing.placement != placement || standing.obstacle != obstacle) {
            _field.grid.UpdateDynamicObstacle(standing.gridId, draw());
            standing.placement = placement;
            standing.obstacle = obstacle;
        }
        standing.isSeen = true;
    }
    std::erase_if(_standing, [this](const auto& entry) {
        if (!entry.second.isSeen) _field.grid.RemoveDynamicObstacle(entry.second.gridId);
        return !entry.second.isSeen;
    });
}

void ObstacleSystem::Cleanup() {
    _standing.clear();
    _field.grid.RemoveAllDynamicObstacles();
}

}  // namespace Zorva
