#pragma once

namespace Game {

class ArenaScenePresenter;

/// The toasts of the arena, one after another.
void ShowToasts(ArenaScenePresenter& arena);

/// The HUD makes way for black bars while somebody talks, something is shown or the player is dead, and comes back when they have gone.
void ChangeMode(ArenaScenePresenter& arena);

}  // namespace Game
