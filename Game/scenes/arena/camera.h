#pragma once

namespace Game {

class ArenaScenePresenter;

/// The camera goes with the player, always from the same side.
void FollowPlayer(ArenaScenePresenter& arena);

}  // namespace Game
