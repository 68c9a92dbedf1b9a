#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

/// The places of the city map.
namespace Zorva::PinExtensions {

/// The place that stands for the district; nobody for places outside of all districts.
Entity<Pin>& GetDistrict(ZorvaWorld& world, const Entity<PinInfo>& pinInfo);
/// The pass that a district asks for.
uint32_t GetTier(const ZorvaWorld& world, MapDistrict district);
/// Whoever has no district pass at all gets nowhere.
bool HasPass(const Entity<User>& me, const Entity<PinInfo>& pinInfo);

/// Calms a place down, with all that counts toward the next wave.
void RemoveAllTension(Entity<Pin>& pin);
/// A district remembers what its farms looked like last.
void SetPrevField(Entity<Pin>& district, uint32_t stage, uint32_t fieldInfoId);
/// The place's fields go once the player is elsewhere.
void ExpireAllStages(ZorvaWorld& world, const Entity<Pin>& pin);

/// Whether it is a place of the kinds that are on the map for good once the first tasks are done.
bool OpensAfterTutor(const Entity<PinInfo>& pinInfo);
void OpenPinsForFreePlay(ZorvaWorld& world);
/// The player has seen the place that the map drew his attention to.
void Focus(ZorvaWorld& world, const Input::PinFocused& command);

}  // namespace Zorva::PinExtensions
