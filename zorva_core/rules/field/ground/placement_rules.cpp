#include "zorva_core/rules/field/ground/placement_rules.h"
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

LocateResult Locate(const Entity<Field>& source, const Entity<Field>& target) {
    if (!source.Has(Field::placement) || !target.Has(Field::placement)) return {Fixed::MaxValue, 0};
    const Fixed heading = (GetPosition(target) - GetPosition(source)).ForwardAngle();
    return {DistanceTo(source, target), Fixed::NormalizeAngle(heading - source[Field::placement].r)};
}

FixedPoint DirectionTo(const Entity<Field>& source, const Entity<Field>& target) {
    if (!source.Has(Field::placement) || !target.Has(Field::placement)) return {};
    return (GetPosition(target) - GetPosition(source)).Normalized();
}

NavGrid::FixedRaycastResult RaycastTo(const Arena& field, const Entity<Field>& from, const Entity<Field>& to, NavGridLayer layer) {
    return field.grid.Raycast(GetPosition(from), GetPosition(to), layer);
}

Entity<Field>& SetPlacement(Entity<Field>& entity, const FixedPlacement& placement) {
    return entity.Set(Field::placement, {placement.pos.x, placement.pos.y, placement.rot});
}

Entity<Field>& SetOrigin(Entity<Field>& entity, const FixedPlacement& placement) {
    return entity.Set(Field::origin, {placement.pos.x, placement.pos.y, placement.rot});
}

void FixPlacement(Arena& field, Entity<Field>& entity) {
    if (!entity.Has(Field::placement)) return;
    const FixedPoint free = field.grid.FindClosestUnblocked(GetPosition(entity), NavGridLayer::Walk);
    SetPlacement(entity, {free, entity[Field::placement].r});
}

}  // namespace Zorva::FieldExtensions
