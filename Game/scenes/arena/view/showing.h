#pragma once

namespace Platform {
class World;
}

namespace Zorva {
class Arena;
}

namespace Game {

class ArenaScenePresenter;

/// A field as it is now, for a picture of it: with all things, and nobody.
void BuildStill(const Zorva::Arena& field, Platform::World& scene);

/// Tells the game once that the player sees the place, without which nobody in it stirs.
void ReportReady(ArenaScenePresenter& arena);

// What comes into the field gets an avatar, which is placed in each tick, gets its body as soon as that is loaded, and fades when the
// other has gone.
void SpawnFieldAvatars(ArenaScenePresenter& arena);
void PlaceFieldAvatars(ArenaScenePresenter& arena);
void EmbodyFieldAvatars(ArenaScenePresenter& arena);
void RetireLostAvatars(ArenaScenePresenter& arena);
void RemoveGoneAvatars(ArenaScenePresenter& arena);

// The same for other players.
void SpawnGhostAvatars(ArenaScenePresenter& arena);
void PlaceGhostAvatars(ArenaScenePresenter& arena);
void EmbodyGhostAvatars(ArenaScenePresenter& arena);
void RetireLostGhosts(ArenaScenePresenter& arena);

/// People glide from tick to tick; all else stands where it is.
void MoveAvatars(ArenaScenePresenter& arena);

}  // namespace Game
