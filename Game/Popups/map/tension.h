#pragma once
#include "Game/names.h"
#include "zorva_core/world/world.h"

/// How angry the police of a place's district are at the player. A district that keeps no record is never angry.
namespace Game {

/// 0 in a calm district.
uint32_t GetTensionStars(const ZorvaWorld& world, const Entity<PinInfo>& place);

/// Step by step; at each star they send more people. Nothing without a record.
void DrawTension(Ui& ui, const ZorvaWorld& world, const Entity<PinInfo>& place);
/// When it falls by the next step. Nothing in a calm district.
void DrawTensionEnd(Ui& ui, const ZorvaWorld& world, const Entity<PinInfo>& place);

}  // namespace Game
