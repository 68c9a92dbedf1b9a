#pragma once

namespace Game {

class ArenaScenePresenter;

/// After each tick: whoever has left the place, by whatever way, is on the map, which alone leads back in.
void ShowMapOutside(ArenaScenePresenter& arena);

}  // namespace Game
