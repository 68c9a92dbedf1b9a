#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/inbox.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/order.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/arena.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::ZorvaWorldExtensions {
namespace {

/// The spawn point from which a thing of the field came, where that is known.
const Entity<SpawnInfo>& OriginOf(const Arena& field, const Entity<Field>& entity) {
    const auto& [id, prefabId] = entity[Field::spawnRef];
    return (prefabId ? field.world.refs.prefabs[prefabId][PrefabInfo::spawnInfoSubspace] : field.info[FieldInfo::spawnInfoSubspace])[id];
}

/// A thing that has its place has the radius of its template, unless the spawn point gave it another.
void FixThickness(Arena& field) {
    for (auto [entity, prefab, placement] : field.With(Field::prefab, Field::placement))
        if (const auto* thickness = field.world.refs.prefabs[prefab.prefabId].Get(PrefabInfo::thickness))
            if (!OriginOf(field, entity).Has(SpawnInfo::thickness)) entity.Set(Field::thickness, *thickness);
}

/// Mobs leave the walls.
void FixPlacement(Arena& field) {
    for (auto [entity, agent] : field.With(Field::agent)) {
        const auto& mob = FieldExtensions::GetMobInfo(field, entity);
        if (mob && !mob.Has(MobInfo::dontFixPlc)) FieldExtensions::FixPlacement(field, entity);
    }
}

/// Gifts and rewards of adverts leave orders for once, and mail must not point to orders that are gone.
void FixOrders(ZorvaWorld& world) {
    for (auto& order : world.orders)
        if (order.Has(Order::temp) || order.Has(Order::gift)) order.Destroy();
    for (auto [mail, order] : world.inbox.With(Inbox::order))
        if (!world.orders[order.orderId]) mail.Remove(Inbox::order);
}

void FixInbox(ZorvaWorld& world) {
    for (auto [mail, stack] : world.inbox.With(Inbox::item))
        if (stack.itemId == 0) mail.Destroy();
}

}  // namespace

void FixIdents(ZorvaWorld& world) {
    for (const auto& [location, inside] : world.locations.With(Location::field)) {
        Arena& field = Arena::Of(location);
        for (const auto& [entity, origin] : field.With(Field::spawnRef))
            if (const auto* ident = OriginOf(field, entity).Get(SpawnInfo::ident))
                if (!entity.Has(Field::ident)) entity.Set(Field::ident, *ident);
    }
}

void FixAfterLoad(ZorvaWorld& world, DateTime now) {
    for (const auto& [location, inside] : world.locations.With(Location::field)) {
        Arena& field = Arena::Of(location);
        FixThickness(field);
        FixPlacement(field);
    }
    FixIdents(world);
    FixOrders(world);
    FixInbox(world);
    world.random.SeedMissing(now);
}

}  // namespace Zorva::ZorvaWorldExtensions
