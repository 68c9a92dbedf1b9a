#pragma once

namespace Game {

class ArenaScenePresenter;

// In each tick the HUD's buttons become wishes, which others fulfil.
void WishToMove(ArenaScenePresenter& arena);

/// A push has counted: from now on it is a held button or none.
void EndPushes(ArenaScenePresenter& arena);

}  // namespace Game
