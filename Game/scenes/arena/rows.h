#pragma once

namespace Game {

class ArenaScenePresenter;

/// Adds the rows of the arena to its four systems.
void AddArenaRows(ArenaScenePresenter& arena);

}  // namespace Game
