#include "zorva_core/rules/field/placement_rules.h"
#include "zorva_core/world/arena.h"

namespace Zorva::FieldExtensions {

FixedPoint GetPosition(const Entity<Field>& entity) {
    const auto* placement = entity.Get(Field::placement);
    return placement ? FixedPoint(placement->x, placement->y) : FixedPoint(Fixed::MaxValue, Fixed::MaxValue);
}

Fixed DistanceTo(const Entity<Field>& source, const Entity<Field>& target) {
    if (!source.Has(Field::placement) || !target.Has(Field::placement)) return Fixed::MaxValue;
    return (GetPosition(target) - GetPosition(source)).Magnitude() - target[Field::thickness].radius;
}

Entity<Field>& SetPlacement(Entity<Field>& entity, const FixedPlacement& placement) {
    return entity.Set(Field::placement, {placement.pos.x, placement.pos.y, placement.rot});
}

void FixPlacement(Arena& field, Entity<Field>& entity) {
    if (!entity.Has(Field::placement)) return;
    const FixedPoint free = field.grid.FindClosestUnblocked(GetPosition(entity), NavGridLayer::Walk);
    SetPlacement(entity, {free, entity[Field::placement].r});
}

}  // namespace Zorva::FieldExtensions
