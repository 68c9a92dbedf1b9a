#pragma once

namespace Game {

class ArenaScenePresenter;

// After each tick: what happens to people.
void ShowImpacts(ArenaScenePresenter& arena);
/// Who turns on somebody may cry out, once.
void ShowAnger(ArenaScenePresenter& arena);
void ShowShields(ArenaScenePresenter& arena);
void ShowLevelUps(ArenaScenePresenter& arena);
void ShowFinishOffs(ArenaScenePresenter& arena);

}  // namespace Game
