#pragma once

namespace Game {

class ArenaScenePresenter;

// After each tick: people look like themselves, wear what they wear and hold what they fight with.
void DressPeople(ArenaScenePresenter& arena);
void ArmPeople(ArenaScenePresenter& arena);

// The same for other players, whose names stand over their heads.
void DressGhosts(ArenaScenePresenter& arena);
void NameGhosts(ArenaScenePresenter& arena);

}  // namespace Game
