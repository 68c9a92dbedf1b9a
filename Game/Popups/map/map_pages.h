#pragma once
#include "Game/app/flow.h"
#include "Game/names.h"

namespace Game {

/// The hour, and what can be opened from the map, with how much is new there.
void DrawMapPages(Ui& ui, ZorvaAppFlow& flow);
/// At the left, where else a place's sheet stands: what the player wants to do.
void DrawGuide(Ui& ui, ZorvaAppFlow& flow);

}  // namespace Game
