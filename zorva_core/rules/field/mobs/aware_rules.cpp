/*
 * Decides what a mob notices and keeps the components that make it hostile. A target's located
 * distance and angle are tested against the senses, and agro records who is hunted and since when.
 * Turning hostile sets enemy, senses and agro together; turning friendly removes the first two and
 * leaves agro alone.
 */
#include "zorva_core/rules/field/mobs/aware_rules.h"

namespace Zorva::FieldExtensions {
namespace {

constexpr Field::Aware defaultSenses{.rmin = 4, .rmax = 5, .angle = 75}, sensesForSneakers{.rmin = 0, .rmax = 5, .angle = 75};

}  // namespace

bool IsAware(const Field::Aware& senses, const Entity<Field>& target, const LocateResult& there) {
    // Sneaking replaces the mob's own senses, and its near radius is 0: at distance 3 and angle 90
    // the default senses notice a target through rmin 4, but not a sneaking one.
    const auto& [near, far, halfAngle] = target.Has(Field::stealth) ? sensesForSneakers : senses;
    return there.distance <= far && (Fixed::Abs(there.angle) <= Fixed(halfAngle) || there.distance <= near);
}

bool IsAware(const Entity<Field>& mob, const Entity<Field>& target) {
    return mob.Has(Field::aware) && IsAware(mob[Field::aware], target, Locate(mob, target));
}

Entity<Field>& SetDefaultAware(Entity<Field>& mob) { return mob.Set(Field::aware, defaultSenses); }

Entity<Field>& SetAgro(Entity<Field>& mob, uint32_t targetId, AgroState state) {
    const auto* agro = mob.Get(Field::agro);
    // An equal agro is not written again, so the tick stored with it stays that of the first call.
    if (!agro || agro->target != targetId || agro->state != state) mob.Set(Field::agro, {targetId, state, mob.Home().Now()});
    return mob;
}

Entity<Field>& TurnToEnemy(Entity<Field>& mob, uint32_t targetId) {
    return SetAgro(SetDefaultAware(mob.Set(Field::enemy, {Team::Enemy})), targetId, AgroState::Startled);
}

Entity<Field>& TurnToFriend(Entity<Field>& mob) { return mob.Remove(Field::enemy, Field::aware); }

bool HasAnyAliveEnemies(const Space<Field>& field) {
    for (const auto& [entity, enemy] : field.With(Field::enemy))
        if (enemy.team != Team::Player && !entity.Has(Field::corpse)) return true;
    return false;
}

bool IsHunted(const Space<Field>& field, const Entity<Field>& target) {
    for (const auto& [mob, agro] : field.With(Field::agro))
        if (agro.target == target.Id() && !mob.Has(Field::corpse) && !mob.Has(Field::chasing)) return true;
    return false;
}

}  // namespace Zorva::FieldExtensions
