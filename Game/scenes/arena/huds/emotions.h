#pragma once
#include "Game/names.h"

namespace Game {

class ArenaScenePresenter;

/// Opens and closes all that the player can show of his feelings. The fourth in its row, wherever it leads.
void DrawEmotionsButton(Ui& ui, ArenaScenePresenter& arena);
void DrawEmotions(Ui& ui, ArenaScenePresenter& arena);
/// A touch beside them closes them, also one of the stick; to be drawn beneath all controls.
void CloseEmotionsAside(Ui& ui, ArenaScenePresenter& arena);

}  // namespace Game
