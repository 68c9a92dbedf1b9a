#pragma once
#include <optional>
#include <string_view>
#include <vector>
#include "velmora/ecs/system.h"
#include "zorva_core/world/arena.h"

namespace Zorva {

/// Marks the player with the areas in which he stands, such as the way out. Those of closed rooms count from the start; those of what
/// is made later, from the next visit.
class AreaSystem : public ISystem {
public:
    explicit AreaSystem(Arena& field) : _field(field) {}
    void Startup() override;
    void Execute() override;
    /// The first area of that kind around a point.
    std::optional<FixedArea> Find(FieldAreaLayer layer, FixedPoint at) const;
    std::optional<FixedArea> FindNearest(FieldAreaLayer layer, FixedPoint from) const;

private:
    struct Area {
        FixedAreaAid aid;
        uint32_t flag;
    };
    void AddAreasOf(const Space<SpawnInfo>& points, const FixedPlacement& frame);

    Arena& _field;
    std::vector<Area> _areas;
};

namespace FieldExtensions {

/// Whether the player stands in an area of that kind.
bool IsInArea(const Entity<Field>& agent, FieldAreaLayer layer);
/// Whether something is in the area of that name.
bool IsInArea(const Arena& field, const Entity<Field>& entity, std::string_view name);

}  // namespace FieldExtensions
}  // namespace Zorva
