#include "zorva_core/rules/field/ground/room_rules.h"
#include "velmora/text.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/ground/zone_rules.h"
#include "zorva_core/rules/field/mobs/spawning_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::RoomExtensions {
namespace {

using FieldGenerator::FieldZone;

const Entity<PrefabInfo>& PrefabOf(const Arena& field, const Entity<Field>& entity) {
    return field.world.refs.prefabs[entity[Field::prefab].prefabId];
}

/// Where the room's and the door's own points are described.
const Space<SpawnInfo>& PointsOf(const Arena& field, const Entity<Field>& entity) {
    return PrefabOf(field, entity)[PrefabInfo::spawnInfoSubspace];
}

/// Whether the point waits for the script that fills the room.
bool AddToZone(FieldZone& zone, const Entity<SpawnInfo>& point) {
    if (!point.Has(SpawnInfo::zone, SpawnInfo::placement)) return false;
    if (point.Has(SpawnInfo::agent))
        zone.AddMob(point);
    else if (point.Has(SpawnInfo::chestKind))
        zone.AddChest(point);
    else
        return false;
    return true;
}

void CreateContent(Arena& field, IQXRandom& random, const Entity<Field>& room, const FixedPlacement& frame,
                   const Entity<SpawnInfo>& point) {
    const auto roll = [&] { return frame.Transform(FieldGenerator::RollPlacement(point, random)); };
    auto* made = &Entity<Field>::Nobody();
    if (point.Has(SpawnInfo::placement)) {
        if (point.Has(SpawnInfo::agent)) made = &FieldGenerator::CreateMob(field, random, point, roll());
        if (point.Has(SpawnInfo::chest)) made = &FieldGenerator::CreateChest(field, point, roll());
    }
    if (const auto* ident = point.Get(SpawnInfo::ident)) {
        if (!*made) made = &FieldExtensions::SetPlacement(field.Create(), roll());
        made->Set(Field::ident, *ident).Set(Field::spawnRef, {point.Id(), room[Field::prefab].prefabId});
    }
    if (*made && point.Has(SpawnInfo::disabled)) made->Ensure(Field::disabled);
}

/// A room that lies in a zone of its field gets what the place of the map has for that zone.
void FillZone(Arena& field, IQXRandom& random, const Entity<Field>& room, const FixedPlacement& frame, FieldZone& zone) {
    const auto* index = field.info[FieldInfo::spawnInfoSubspace][room[Field::spawnRef].id].Get(SpawnInfo::zone);
    if (!index || index->index == 0) return;
    const auto& pinInfo = field.world.refs.pins[field.world.MyPin().Id()];
    FieldGenerator::DistributePool(field, random, zone, EntryAt(pinInfo[PinInfo::zones].list, index->index - 1), index->index, frame);
}

}  // namespace

void OpenRoom(Arena& field, Entity<Field>& room) {
    if (!room.Has(Field::locked, Field::room, Field::placement)) return;
    room.Remove(Field::locked);
    if (!PrefabOf(field, room).Has(PrefabInfo::spawnInfoSubspace)) return;
    const FixedPlacement frame = FieldExtensions::GetPlacement(room[Field::placement]);
    auto& random = field.world.random[RandomId::Location];
    FieldZone zone;
    for (const auto& point : PointsOf(field, room))
        if (!point.Has(SpawnInfo::dontCreate) && !AddToZone(zone, point)) CreateContent(field, random, room, frame, point);
    FillZone(field, random, room, frame, zone);
}

void OpenDoor(Arena& field, Entity<Field>& door) {
    for (const uint32_t id : door[Field::door].rooms) OpenRoom(field, field[id]);
    if (door.Has(Field::door)) door.Remove(Field::interactable, Field::locked, Field::obstacle);
}

void CloseDoor(Arena& field, Entity<Field>& door) {
    if (!door.Has(Field::door)) return;
    door.Set(Field::locked, {0});
    if (!door.Has(Field::placement)) return;
    for (const auto& [point, obstacle, dynamic] : PointsOf(field, door).With(SpawnInfo::obstacle, SpawnInfo::dynamic)) {
        door.Set(Field::obstacle, obstacle);
        break;
    }
}

FixedPlacement GetGlobalPlacementForSpawnPoint(const Arena& field, const Entity<Field>& room, std::string_view spawnPoint) {
    const auto& point = FieldExtensions::FindSpawnPoint(field, room, spawnPoint);
    return FieldExtensions::GetPlacement(room[Field::placement]).Transform(FieldExtensions::GetPlacement(point[SpawnInfo::placement]));
}

}  // namespace Zorva::RoomExtensions

namespace Zorva {

const Entity<SpawnInfo>& FieldExtensions::FindSpawnPoint(const Arena& field, const Entity<Field>& target, std::string_view name) {
    const auto& point = RoomExtensions::PointsOf(field, target).FindByName(name);
    if (!point) field.world.LogIssue(Format("Spawn point {0} not found", name));
    return point;
}

}  // namespace Zorva
