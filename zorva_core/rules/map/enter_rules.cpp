/*
 * Brings the player into a field, lets him out again and takes him through doors between the
 * stages of one place. Entering picks a spot from the points that the field's design marks, with
 * fixed defaults where it marks none, and sets the car down as well. Presence on the agent tells
 * whether he is in the field: Enter sets it and refuses if it is there, Leave needs it and removes
 * it. A placement, unlike presence, is kept if one exists, so whoever sets it beforehand decides
 * where the player appears.
 */
#include "zorva_core/rules/map/enter_rules.h"
#include <algorithm>
#include <optional>
#include <vector>
#include "velmora/random/random_extensions.h"
#include "zorva_core/rules/field/ground/area_system.h"
#include "zorva_core/rules/field/ground/obstacle_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/arena.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::MapExtensions {
namespace {

// For fields whose design says nothing
constexpr FixedPlacement defaultPlacement{0.1, 0.1, 45};
constexpr FixedPlacement defaultRebornPlacement{2, 4, 90};

using FieldExtensions::GetPlacement;
using Mark = Kind<SpawnInfo, Marker>;

/// The first point marked for this that is meant for cars like the player's.
std::optional<FixedPlacement> FindPointForMyCar(const Arena& field, Mark mark) {
    // Points for other tiers are passed over; with none for this tier the result is empty, and the
    // callers choose among all points instead.
    const CarTier tier = UserExtensions::GetCarTier(field.world.me());
    const auto& points = field.info[FieldInfo::spawnInfoSubspace];
    for (const auto& [point, marked, placement, condition] : points.With(mark, SpawnInfo::placement, SpawnInfo::carCondition))
        if (condition.tier == tier) return GetPlacement(placement);
    return {};
}

std::vector<FixedPlacement> GetPoints(const Arena& field, Mark mark) {
    std::vector<FixedPlacement> placements;
    for (const auto& [point, marked, placement] : field.info[FieldInfo::spawnInfoSubspace].With(mark, SpawnInfo::placement))
        placements.push_back(GetPlacement(placement));
    return placements;
}

/// Where the dead come back: the first such point counts, even if it says no place.
FixedPlacement GetRebornPlacement(const Arena& field) {
    for (const auto& [point, reborn] : field.info[FieldInfo::spawnInfoSubspace].With(SpawnInfo::reborn))
        return point.Has(SpawnInfo::placement) ? GetPlacement(point[SpawnInfo::placement]) : defaultRebornPlacement;
    return defaultRebornPlacement;
}

// Death goes before everything else, then an entrance for the player's car tier, then a random one
// of all entrances.
FixedPlacement DeducePlacement(const Arena& field) {
    if (field.world.me().Has(User::death)) return GetRebornPlacement(field);
    if (const auto entrance = FindPointForMyCar(field, SpawnInfo::entrance)) return *entrance;
    auto entrances = GetPoints(field, SpawnInfo::entrance);
    // Gives the random choice something to pick from, so that a field without entrances always
    // yields the default.
    if (entrances.empty()) entrances.push_back(defaultPlacement);
    return QXRandomExtensions::Element(field.world.random[RandomId::Location], entrances);
}

/// The car stands where one like it should, else as near to its driver as it can.
void PlaceCar(Arena& field, Entity<Field>& car, const FixedPlacement& driver) {
    auto place = FindPointForMyCar(field, SpawnInfo::carPoint);
    if (!place) {
        const auto points = GetPoints(field, SpawnInfo::carPoint);
        // Squared distances order the points just as real ones do, without a root.
        const auto distance = [&](const FixedPlacement& point) { return (point.pos - driver.pos).SqrMagnitude(); };
        // Without any car point min_element returns the end, which must not be read; the car then
        // gets no placement.
        if (const auto nearest = std::ranges::min_element(points, {}, distance); nearest != points.end()) place = *nearest;
    }
    if (place) FieldExtensions::EnsurePrefabComponents(field, FieldExtensions::SetPlacement(car, *place));
}

bool IsInReach(const Entity<Field>& agent, const Entity<Field>& way) {
    // Shared by exits, cars and doors; exactly 5 is out of reach.
    constexpr Fixed reach = 5;
    return FieldExtensions::DistanceTo(agent, way) < reach;
}

bool CanLeaveBy(const Entity<Field>& agent, const Entity<Field>& target) {
    const auto* way = target.Get(Field::interactable);
    return way && (way->interaction == Interaction::Exit || way->interaction == Interaction::Car) && IsInReach(agent, target);
}

// The stage that a door leads to, 0 for the city and 1 for the strip; empty for anything that is
// no such door.
std::optional<uint32_t> GetStageBehind(const Entity<Field>& door) {
    switch (door[Field::interactable].interaction) {
        case Interaction::DowntownStageCity: return 0;
        case Interaction::DowntownStageStrip: return 1;
        default: return {};
    }
}

}  // namespace

void Enter(ZorvaWorld& world, const Input::Enter& command) {
    Arena* const field = world.MyField();
    auto& agent = world.MyAgent();
    // A command for a field other than the present location is dropped, as is one sent during a
    // ride or a second one after he has come in.
    if (!field || !agent || command.field != world.MyLocation().Id() || world.me().Has(User::ride) || agent.Has(Field::presence)) return;
    agent.Set(Field::presence, {PlayerStatus::Joining});
    const FixedPlacement place = agent.Has(Field::placement) ? GetPlacement(agent[Field::placement]) : DeducePlacement(*field);
    FieldExtensions::FixPlacement(*field, FieldExtensions::SetPlacement(agent, place));
    // Only a car without a place is set down; one that already stands in the field stays there.
    if (auto& car = world.MyCar(); !car.Has(Field::placement)) PlaceCar(*field, car, place);
}

void Leave(ZorvaWorld& world, const Input::Leave& command) {
    auto& agent = world.MyAgent();
    if (!agent.Has(Field::presence)) return;
    const auto& target = (*world.MyField())[command.target];
    // Where the field ends no target is needed; elsewhere it must be an exit or a car, and in
    // reach.
    if (FieldExtensions::IsInArea(agent, FieldAreaLayer::Leave) || CanLeaveBy(agent, target)) agent.Remove(Field::presence);
    // Cars are told apart by tier: one of the tier he already drives changes nothing. Otherwise
    // the location's car and the user's tier are set together, so that they keep agreeing.
    if (!target.Has(Field::car) || target[Field::car].tier == UserExtensions::GetCarTier(world.me())) return;
    world.me().Edit(User::location)->car = target.Id();
    world.me().Set(User::car, {target[Field::car].tier});
}

void ChangeStage(Arena& field, const Input::ChangeStage& command) {
    auto& world = field.world;
    const auto& door = field[command.source];
    // A copy, because the switch below changes the location and the old stage is still needed
    // after it.
    const auto place = world.me()[User::location];
    const auto stage = GetStageBehind(door);
    const size_t stages = world.refs.pins[place.pin][PinInfo::stages].fieldInfos.size();
    // The stage must exist at this pin: with a single stage, a door to stage 1 is refused, as 1 >=
    // 1.
    if (!stage || *stage == place.stage || *stage >= stages || !IsInReach(world.MyAgent(), door)) return;
    SwitchLocation(world, place.pin, *stage);
    // Only the way from stage 1 back to 0 needs a spot of its own.
    if (place.stage != 1 || *stage != 0) return;
    // The field is asked for anew, since the one passed in is the stage he has just left.
    const auto& exit = world.MyField()->info[FieldInfo::spawnInfoSubspace].FindByName("strip_exit");
    if (const auto* outside = exit.Get(SpawnInfo::placement)) world.MyAgent().Set(Field::placement, *outside);
}

}  // namespace Zorva::MapExtensions
