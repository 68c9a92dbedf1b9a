#pragma once

namespace Game {

class ArenaScenePresenter;

// In each tick the HUD's buttons become wishes, which others fulfil.
void WishToMove(ArenaScenePresenter& arena);
void WishToInteract(ArenaScenePresenter& arena);
void WishToAttack(ArenaScenePresenter& arena);
void WishToReload(ArenaScenePresenter& arena);
void WishToCast(ArenaScenePresenter& arena);
void WishToSuperHit(ArenaScenePresenter& arena);
/// Who talks, is dead or has a popup before him neither walks nor acts.
void DropWishesWhileBusy(ArenaScenePresenter& arena);

/// A push has counted: from now on it is a held button or none.
void EndPushes(ArenaScenePresenter& arena);

}  // namespace Game
