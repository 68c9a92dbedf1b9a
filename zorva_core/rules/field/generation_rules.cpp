/*
 * Turns the spawn points of a field's design into entities. Generate passes over those that come
 * later or are made by other rules, lets CreateSimple build the ones with a template, and then
 * copies traits such as ident, thickness and the disabled state. The random source is shared along
 * the whole walk, so one draw more or less shifts the placement of what follows.
 */
#include "zorva_core/rules/field/generation_rules.h"
#include "velmora/random/random_extensions.h"
#include "zorva_core/rules/field/obstacle_rules.h"
#include "zorva_core/rules/field/placement_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/spawn_info.h"

namespace Zorva::FieldGenerator {
namespace {

/// Whether the spawn point is one of the field's own things: no place for a bench, or for what comes and goes.
bool IsMadeNow(const Entity<SpawnInfo>& spawn) {
    return spawn.Has(SpawnInfo::placement) && !spawn.Has(SpawnInfo::zone) && !spawn.Has(SpawnInfo::bench) &&
           !spawn.Has(SpawnInfo::dontCreate);
}

/// Mobs, chests and the like are more than a template in its place.
bool HasRulesOfItsOwn(const Entity<SpawnInfo>& spawn) {
    return spawn.Has(SpawnInfo::agent) || spawn.Has(SpawnInfo::chest) || spawn.Has(SpawnInfo::custom) || spawn.Has(SpawnInfo::room) ||
           spawn.Has(SpawnInfo::door);
}

}  // namespace

void Generate(Arena& field, IQXRandom& random) {
    NavGridExtensions::BuildStaticObstacles(field);
    for (const auto& spawn : field.info[FieldInfo::spawnInfoSubspace]) {
        if (!IsMadeNow(spawn) || HasRulesOfItsOwn(spawn)) continue;
        const bool isDynamic = spawn.Has(SpawnInfo::obstacle, SpawnInfo::dynamic);
        auto* entity = &CreateSimple(field, random, spawn);
        // No template, but something must still be found or bumped into here, so a bare entity
        // with a placement is made. CreateSimple drew nothing in this case, so the placement is
        // rolled just once.
        if (!*entity && (spawn.Has(SpawnInfo::ident) || isDynamic))
            entity = &FieldExtensions::SetPlacement(field.Create(), RollPlacement(spawn, random));
        if (!*entity) continue;

        if (isDynamic) entity->Set(Field::obstacle, spawn[SpawnInfo::obstacle]);
        if (const auto* ident = spawn.Get(SpawnInfo::ident)) entity->Set(Field::ident, *ident).Set(Field::spawnRef, {spawn.Id(), 0});
        if (const auto* thickness = spawn.Get(SpawnInfo::thickness)) entity->Set(Field::thickness, *thickness);
        entity->Set(Field::disabled, spawn.Has(SpawnInfo::disabled));
    }
}

FixedPlacement RollPlacement(const Entity<SpawnInfo>& spawn, IQXRandom& random) {
    FixedPlacement place = FieldExtensions::GetPlacement(spawn[SpawnInfo::placement]);
    const auto* spread = spawn.Get(SpawnInfo::spread);
    if (!spread) return place;
    // The spot lies exactly the radius away, not somewhere within it. The turn comes in a
    // statement of its own, which fixes the order of the two draws. With an angle of 15, a
    // rotation of 90 ends up between 75 and 105.
    place.pos = place.pos + FixedPoint::Rotation(QXRandomExtensions::Range(random, Fixed(0), Fixed(360))) * spread->radius;
    place.rot += QXRandomExtensions::Range(random, -spread->angle, spread->angle);
    return place;
}

Entity<Field>& CreateSimple(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn) {
    const Prefab& prefab = spawn[SpawnInfo::prefab];
    // Asked before Create and the roll, so that no empty entity stays behind.
    if (prefab.prefabId == 0) return field[0];
    auto& entity = FieldExtensions::SetPlacement(field.Create(), RollPlacement(spawn, random));
    // The prefab is set first, as the call that adds its components receives the entity with it.
    return FieldExtensions::EnsurePrefabComponents(field, entity.Set(Field::prefab, prefab));
}

}  // namespace Zorva::FieldGenerator
