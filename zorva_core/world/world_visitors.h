#pragma once
#include "velmora/ecs/compare.h"
#include "velmora/value.h"
#include "zorva_core/world/world.h"

/// What treats the player's whole state as one: each of these goes over the world's persisted spaces.
namespace Zorva::ZorvaWorldVisitors {

/// Empties the world for a snapshot or another save. Entity 1 of the global, input and user spaces stays, bare, and the
/// random streams go on. What happened in the old world is no news in the new one, so events go too. No change is left marked,
/// and the world's clock may then be set to any tick.
void Reset(ZorvaWorld& world);

/// The world as the offline save holds it.
void WriteTo(const ZorvaWorld& world, SkarnJsonWriteStream& out);
/// Puts the spaces of a save into the world, as they are there: no links, no repairs. False when the save holds something for which
/// this version of the game has no place.
bool ReadFrom(ZorvaWorld& world, const Dict& node);

/// What changed in this tick, as the server gets it.
void WriteTo(ZorvaWorld& world, SkarnWriteStream& out);

/// Whether two worlds hold the same, commands aside. Stops at the first difference.
bool Validate(ZorvaWorld& target, ZorvaWorld& source, IValidateContext* context = nullptr);

}  // namespace Zorva::ZorvaWorldVisitors
