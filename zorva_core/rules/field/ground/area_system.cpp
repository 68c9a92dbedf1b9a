#include "zorva_core/rules/field/ground/area_system.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {
namespace {

uint32_t FlagOf(FieldAreaLayer layer) { return 1u << (uint32_t(layer) % 32); }

}  // namespace

void AreaSystem::Startup() {
    AddAreasOf(_field.info[FieldInfo::spawnInfoSubspace], FixedPlacement::zero);
    for (const auto& [entity, placement, prefab] : _field.With(Field::placement, Field::prefab))
        AddAreasOf(_field.world.refs.prefabs[prefab.prefabId][PrefabInfo::spawnInfoSubspace], FieldExtensions::GetPlacement(placement));
}

void AreaSystem::AddAreasOf(const Space<SpawnInfo>& points, const FixedPlacement& frame) {
    for (const auto& [point, placement, area] : points.With(SpawnInfo::placement, SpawnInfo::area)) {
        const FixedPlacement place = frame.Transform(FieldExtensions::GetPlacement(placement));
        _areas.push_back({FixedAreaAid({place, {area.rx, area.ry}, area.shape}), FlagOf(area.layer)});
    }
}

void AreaSystem::Execute() {
    auto& agent = _field.world.MyAgent();
    if (_areas.empty() || !agent) return;
    const FixedPoint position = FieldExtensions::GetPosition(agent);
    uint32_t mask = 0;
    for (const Area& area : _areas)
        if (area.aid.Contains(position)) mask |= area.flag;
    if (mask)
        agent.Set(Field::areaFlags, {mask});
    else
        agent.Remove(Field::areaFlags);
}

std::optional<FixedArea> AreaSystem::Find(FieldAreaLayer layer, FixedPoint at) const {
    for (const Area& area : _areas)
        if (area.flag == FlagOf(layer) && area.aid.Contains(at)) return area.aid.area();
    return {};
}

std::optional<FixedArea> AreaSystem::FindNearest(FieldAreaLayer layer, FixedPoint from) const {
    std::optional<FixedArea> nearest;
    for (const Area& area : _areas) {
        const FixedArea& each = area.aid.area();
        if (area.flag != FlagOf(layer)) continue;
        if (!nearest || (each.plc.pos - from).Magnitude() < (nearest->plc.pos - from).Magnitude()) nearest = each;
    }
    return nearest;
}

namespace FieldExtensions {

bool IsInArea(const Entity<Field>& agent, FieldAreaLayer layer) { return agent[Field::areaFlags].mask & FlagOf(layer); }

bool IsInArea(const Arena& field, const Entity<Field>& entity, std::string_view name) {
    const auto area = field.namedAreas.find(name);
    return area != field.namedAreas.end() && entity.Has(Field::placement) && area->second.Contains(GetPosition(entity));
}

}  // namespace FieldExtensions
}  // namespace Zorva
