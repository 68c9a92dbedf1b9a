#pragma once

namespace Game {

class ArenaScenePresenter;

// New players are shown what to press, when it is of use, until they have done it.
void HintAttack(ArenaScenePresenter& arena);
void HintFatality(ArenaScenePresenter& arena);
void HintSuperHit(ArenaScenePresenter& arena);
/// Where the bandage is, once one is hurt.
void HintQuickSlot(ArenaScenePresenter& arena);

// Whether the player may still need them, when he comes in.
bool NeedsAttackHint(ArenaScenePresenter& arena);
bool NeedsFatalityHint(ArenaScenePresenter& arena);

}  // namespace Game
