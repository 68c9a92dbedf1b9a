#pragma once
#include <string_view>

namespace Game {

class ArenaScenePresenter;

// Whom or what the player means, without his having to say so. In each tick, before his buttons are read.

/// What he would use, and whom he would hit.
void ChooseTargets(ArenaScenePresenter& arena);
/// What his task is about, and where it leads.
void ChooseTaskTargets(ArenaScenePresenter& arena);
/// Enemies can be tapped. That one stays the target until he is dead or far away.
void MakeEnemiesSelectable(ArenaScenePresenter& arena);

/// He stands where the place ends, and nothing nearer is to be used.
bool IsLeaving(const ArenaScenePresenter& arena);

}  // namespace Game
