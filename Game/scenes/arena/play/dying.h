#pragma once

namespace Game {

class ArenaScenePresenter;

/// After each tick: the player is warned when a blow came close to killing him, or while he looks at something else.
void WarnOfDamage(ArenaScenePresenter& arena);
/// After each tick: whoever lies dead has to choose how he gets up, however often he sends the question away.
void AskTheDead(ArenaScenePresenter& arena);

}  // namespace Game
