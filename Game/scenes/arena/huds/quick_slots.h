#pragma once
#include "Game/names.h"
#include "zorva_core/spaces/enums.h"

namespace Game {

class ArenaScenePresenter;

/// A spare weapon or something to eat, had with one tap.
void DrawQuickSlot(Ui& ui, ArenaScenePresenter& arena, EquipSlotIndex index);

}  // namespace Game
