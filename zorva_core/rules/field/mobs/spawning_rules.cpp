/*
 * Builds field entities from spawn points: each creator finds a template, places the entity and
 * adds the components that decide how others deal with it. Mobs and chests get their placement
 * from the caller, while customs, rooms and doors roll it here, the latter two through
 * CreateSimple. What cannot be built ends as Nobody, which callers can test as false. Random draws
 * come in a fixed order, so moving one changes what later draws from the same source yield.
 */
#include "zorva_core/rules/field/mobs/spawning_rules.h"
#include "velmora/enum_names.h"
#include "velmora/random/random_extensions.h"
#include "velmora/text.h"
#include "zorva_core/rules/economy/vending_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/rules/field/ground/obstacle_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/ground/room_rules.h"
#include "zorva_core/rules/field/mobs/aware_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/rules/inventory/field_item_rules.h"
#include "zorva_core/spaces/chest_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/prefab_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::FieldGenerator {
namespace {

Entity<Field>& Refuse(const Arena& field, std::string_view issue) {
    field.world.LogIssue(issue);
    return Entity<Field>::Nobody();
}

/// The spawn point's own template comes before that of what it holds.
template <class S>
uint32_t DeducePrefab(const Entity<SpawnInfo>& spawn, const Entity<S>& info) {
    // Zero counts as no template, so a result of 0 means that neither side names one; the creators
    // of mobs and chests refuse it.
    const uint32_t own = spawn[SpawnInfo::prefab].prefabId;
    return own ? own : info[S::prefab].prefabId;
}

Entity<Field>& CreateFromPrefab(Arena& field, const FixedPlacement& place, uint32_t prefabId) {
    // The id goes onto the entity first, since EnsurePrefabComponents is handed nothing else that
    // tells it the template. What callers set afterwards has the last word over what the template
    // brought.
    auto& entity = FieldExtensions::SetPlacement(field.Create(), place).Set(Field::prefab, {prefabId});
    return FieldExtensions::EnsurePrefabComponents(field, entity);
}

Entity<Field>& CreateVending(Arena& field, const FixedPlacement& place, uint32_t tier, uint32_t prefabId) {
    auto& machine = CreateFromPrefab(field, place, prefabId).Set(Field::interactable, {Interaction::Vending});
    // The component keeps the tier in eight bits while the roll gets the full number, so both
    // agree only up to 255.
    machine.Set(Field::vending, {.tier = uint8_t(tier)}).Edit(Field::equipment).SetSize(1);
    VendingExtensions::RollVending(field.world, machine.Edit(Field::inventory), tier);
    return machine;
}

/// The counter, and behind it the special offers, which are a shop of their own.
Entity<Field>& CreateShop(Arena& field, const FixedPlacement& place, ShopKind kind, ShopKind specialKind) {
    const auto create = [&](ShopKind which) -> auto& {
        return field.Create().Set(Field::cooldown, {Tick::Zero}).Set(Field::shop, {.kind = which});
    };
    // The offers are created first because the counter stores their id. They get no placement and
    // no interaction here; the reference on the counter leads to them.
    const uint32_t specialId = create(specialKind).Id();
    auto& counter = create(kind).Set(Field::interactable, {Interaction::Shop}).Set(Field::reference, {specialId});
    return FieldExtensions::SetPlacement(counter, place);
}

struct Custom {
    CustomSpawn id;
    Interaction interaction;
    // Locked doubles as the mark for no refusal: CreateCustomAt adds a denied component only for
    // other values, so a row with Locked gets none.
    DenyReason denied = DenyReason::Locked;  // what is told to whoever tries; most let everybody in
};
// Weapon shop, armor shop and vending are missing here because CreateCustomAt builds them before
// it searches this table.
constexpr Custom customs[] = {
    {CustomSpawn::Atm, Interaction::Atm},
    {CustomSpawn::Pharmacy, Interaction::Pharmacy},
    {CustomSpawn::Exit, Interaction::Exit},
    {CustomSpawn::Surgeon, Interaction::Surgeon},
    {CustomSpawn::Casino, Interaction::Default, DenyReason::Downtown_Casino_Reply},
    {CustomSpawn::PetShop, Interaction::Default, DenyReason::Downtown_PetShop_Reply},
    {CustomSpawn::RIVada, Interaction::Default, DenyReason::Downtown_RIVada_Reply},
    {CustomSpawn::VisorShop, Interaction::VisorShop},
    {CustomSpawn::Strip, Interaction::DowntownStageStrip},
    {CustomSpawn::TVHome, Interaction::TVHome},
    {CustomSpawn::BusFood, Interaction::BusFood},
    {CustomSpawn::DowntownStageCity, Interaction::DowntownStageCity},
    {CustomSpawn::Leaderboard, Interaction::Leaderboard},
};

Entity<Field>& CreateCustomAt(Arena& field, const FixedPlacement& place, const Entity<SpawnInfo>& spawn) {
    const CustomSpawn id = spawn[SpawnInfo::custom].customId;
    if (id == CustomSpawn::WeaponShop) return CreateShop(field, place, ShopKind::Weapon, ShopKind::WeaponSpecial);
    if (id == CustomSpawn::ArmorShop) return CreateShop(field, place, ShopKind::Armor, ShopKind::ArmorSpecial);
    if (id == CustomSpawn::Vending)
        return CreateVending(field, place, 1, spawn.Has(SpawnInfo::prefab) ? spawn[SpawnInfo::prefab].prefabId : 1);
    for (const auto& [custom, interaction, denied] : customs) {
        if (custom != id) continue;
        auto& entity = FieldExtensions::SetPlacement(field.Create(), place).Set(Field::interactable, {interaction});
        if (denied != DenyReason::Locked) entity.Set(Field::denied, {denied});
        // The one slot is made here because nothing else in this branch gives the machine an
        // inventory size.
        if (id == CustomSpawn::Atm) entity.Edit(Field::inventory).SetSize(1);
        return entity;
    }
    return Refuse(field, Format("Custom spawn for {0} not found", NameOf(id)));
}

}  // namespace

FixedPlacement RollPlacement(const Entity<SpawnInfo>& spawn, IQXRandom& random) {
    FixedPlacement place = FieldExtensions::GetPlacement(spawn[SpawnInfo::placement]);
    const auto* spread = spawn.Get(SpawnInfo::spread);
    if (!spread) return place;
    // The radius is used in full, not as a limit: with radius 2 and angle 30 the place is 2 away
    // from the point and turned by -30 to 30. Separate statements keep the two draws in order.
    place.pos = place.pos + FixedPoint::Rotation(QXRandomExtensions::Range(random, Fixed(0), Fixed(360))) * spread->radius;
    place.rot += QXRandomExtensions::Range(random, -spread->angle, spread->angle);
    return place;
}

// Every refusal comes before the entity is created and before the first draw, so a failed mob
// leaves nothing half made in the field and does not shift the random sequence.
Entity<Field>& CreateMob(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn, const FixedPlacement& place, uint32_t mobId) {
    const auto fail = [&](std::string_view reason) -> auto& {
        return Refuse(field, Format("Failed to create mob on ({0}): {1}", place.pos, reason));
    };
    if (mobId == 0) mobId = spawn[SpawnInfo::agent].mobId;
    if (mobId == 0) return fail("no mob id provided");
    const auto& info = field.world.refs.mobs[mobId];
    if (!info) return fail(Format("no mob info for id={0} found", mobId));
    const uint32_t prefabId = DeducePrefab(spawn, info);
    if (prefabId == 0) return fail("prefab cannot be deduced");
    const auto* stats = info.Get(MobInfo::stats);
    if (!stats) return fail("mobInfo has not stats");

    // Only the entity gets the drawn template; prefabId keeps the deduced one for the thickness
    // below.
    auto& mob = CreateFromPrefab(field, place, MobInfoExtensions::GetActualPrefabId(prefabId, random)).Set(Field::agent, {mobId});
    mob.Set(Field::health, {int32_t(stats->health), stats->health}).Set(Field::velocity, {1});
    // The division drops the fraction, so a speed of 5.75 is stored as 5.
    mob.Set(Field::stats, {stats->armor, int32_t(stats->speed.raw / Fixed::Unit)});  // whole speed is also a bonus in percent
    // A kind that sleeps starts in Sleep itself, without SleepIn, and has to be woken by agro
    // before it moves.
    AgentExtensions::SetActivity(mob, info.Has(MobInfo::hasSleep) ? ActivityType::Sleep : ActivityType::Move);
    mob.Edit(Field::equipment).SetSize(1);
    // This draw follows the one for the template, if there was one: a mob from 5001 draws for
    // both, one from an ordinary template for the seed alone.
    mob.Set(Field::seed, {uint32_t(QXRandomExtensions::Index(random, 16384))});
    // Read by the deduced id, so a mob from 5001 has the same thickness whether 3 or 5 was drawn.
    // Without an entry it is 0.2.
    const auto* thickness = field.world.refs.prefabs[prefabId].Get(PrefabInfo::thickness);
    mob.Set(Field::thickness, thickness ? *thickness : Thickness{0.2});

    // An npc or calm mob gets no senses, enemy mark or origin here. A reply on the spawn point of
    // a hostile mob is ignored.
    if (info.Has(MobInfo::npc) || spawn.Has(SpawnInfo::calm)) {
        if (const auto* reply = spawn.Get(SpawnInfo::reply))
            mob.Set(Field::reply, {reply->speech}).Set(Field::interactable, {Interaction::Talk});
    } else {
        FieldExtensions::SetDefaultAware(mob).Set(Field::enemy, {Team::Enemy});
        // This is the place as rolled by the caller, spread included, and GoHome later returns the
        // mob to it.
        FieldExtensions::SetOrigin(mob, place);
    }
    if (const auto* weapon = info.Get(MobInfo::weapon))
        FieldExtensions::SetEquipmentItem(mob, size_t(EquipSlotIndex::Weapon),
                                          AttackExtensions::CreateWeaponStack(field.world, weapon->id));
    if (info.Has(MobInfo::perk)) mob.Set(Field::cooldown, {Tick::Zero});
    if (const auto* look = spawn.Get(SpawnInfo::mobLook)) mob.Set(Field::mobLook, {look->packedValue});
    return mob;
}

Entity<Field>& CreateChest(Arena& field, const Entity<SpawnInfo>& spawn, const FixedPlacement& place, uint32_t chestId) {
    const auto fail = [&](std::string_view reason) -> auto& {
        return Refuse(field, Format("Failed to create chest on ({0}): {1}", place.pos, reason));
    };
    if (chestId == 0) chestId = spawn[SpawnInfo::chest].chestId;
    if (chestId == 0) fail("no chest id provided");  // a template alone makes a plain chest
    const auto& info = field.world.refs.chests[chestId];
    if (chestId != 0 && !info) return fail(Format("no chest info for id={0} found", chestId));
    const uint32_t prefabId = DeducePrefab(spawn, info);
    if (prefabId == 0) return fail("prefab cannot be deduced");
    const auto* tier = info.Get(ChestInfo::tier);
    // Decided before any chest is made, so the machine carries no chest component and skips loot,
    // lock and cypher. Without a tier it counts as tier 1.
    if (info[ChestInfo::kind].val == ChestType::Vending) return CreateVending(field, place, tier ? tier->val : 1, prefabId);

    auto& chest = CreateFromPrefab(field, place, prefabId).Set(Field::chest, {chestId});
    const bool opensAtOnce = info.Has(ChestInfo::autoLoot) || info.Has(ChestInfo::autoCharge);
    chest.Set(Field::interactable, {opensAtOnce ? Interaction::Unlock : Interaction::Loot});
    if (const auto* loot = info.Get(ChestInfo::loot)) {
        // The slots have to exist before the script gets the chest. The script runs ahead of the
        // lock and cypher below, so it cannot see them, and they override what it sets there.
        chest.Edit(Field::inventory).SetSize(10);
        field.world.script.Invoke(loot->script, chest);
    }
    if (const auto* unlock = info.Get(ChestInfo::unlock)) chest.Set(Field::locked, {unlock->duration});
    // The cypher takes its first value from the tier, so a design with the cypher mark but no tier
    // gets none.
    if (tier && info.Has(ChestInfo::cypher)) chest.Set(Field::cypher, {tier->val, 0});
    return chest;
}

Entity<Field>& CreateCustom(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn) {
    // The placement is rolled before the id is looked up, so an unknown custom spawn with a spread
    // still uses up its draws.
    auto& entity = CreateCustomAt(field, RollPlacement(spawn, random), spawn);
    // The check on entity keeps the template from being written to Nobody after a refusal. A
    // vending machine without its own template keeps template 1.
    if (const auto* prefab = spawn.Get(SpawnInfo::prefab); prefab && entity)
        FieldExtensions::EnsurePrefabComponents(field, entity.Set(Field::prefab, *prefab));
    return entity;
}

Entity<Field>& CreateRoom(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn) {
    auto& room = CreateSimple(field, random, spawn);
    if (!room) return Refuse(field, "Room prefab cannot be deduced");
    // All of this is on the room before OpenRoom gets it; spawnRef is its link back to the spawn
    // point it was made from.
    room.Ensure(Field::room).Set(Field::locked, {0}).Set(Field::spawnRef, {spawn.Id(), 0});
    if (spawn[SpawnInfo::room].isStart == 1) RoomExtensions::OpenRoom(field, room);
    return room;
}

Entity<Field>& CreateDoor(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn) {
    auto& door = CreateSimple(field, random, spawn);
    if (!door) return Refuse(field, "Door prefab cannot be deduced");
    return door.Ensure(Field::door).Set(Field::interactable, {Interaction::Door}).Set(Field::locked, {0});
}

Entity<Field>& CreateSimple(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn) {
    const uint32_t prefabId = spawn[SpawnInfo::prefab].prefabId;
    // A missing template is not logged here, which leaves it to rooms and doors to report it in
    // their own words.
    return prefabId ? CreateFromPrefab(field, RollPlacement(spawn, random), prefabId) : Entity<Field>::Nobody();
}

}  // namespace Zorva::FieldGenerator
