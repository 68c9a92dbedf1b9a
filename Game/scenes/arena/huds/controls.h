#pragma once
#include "Game/names.h"

namespace Game {

class ArenaScenePresenter;

/// For the left thumb: where the player goes.
void DrawStick(Ui& ui, ArenaScenePresenter& arena);
/// For the right one: what he does, the most frequent first.
void DrawActions(Ui& ui, ArenaScenePresenter& arena);
/// Lets go of all of them.
void HideControls(ArenaScenePresenter& arena);

}  // namespace Game
