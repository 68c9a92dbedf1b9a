#pragma once

namespace Game {

class ArenaScenePresenter;

/// After each tick: doors come, and go with what they close.
void BuildDoors(ArenaScenePresenter& arena);
/// In each frame: rooms come out of the dark, once, and doors swing.
void OpenRooms(ArenaScenePresenter& arena);
void SwingDoors(ArenaScenePresenter& arena);

}  // namespace Game
