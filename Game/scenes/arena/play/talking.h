#pragma once

namespace Game {

class ArenaScenePresenter;

/// Shows the dialog that the game wants. One that does not exist is over before it begins.
void StartDialog(ArenaScenePresenter& arena);
/// Tells the game once the player has heard it and has his HUD back, or sees a scene. What the game wants by then is another matter.
void EndDialog(ArenaScenePresenter& arena);

}  // namespace Game
