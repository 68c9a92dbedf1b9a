#pragma once

namespace Game {

class ArenaScenePresenter;

/// After each tick: who has long stood with nothing to do stretches, or looks around.
void FidgetWhileIdle(ArenaScenePresenter& arena);

/// In each frame: everybody stands, walks or does as the model and the clock say.
void PosePeople(ArenaScenePresenter& arena);

}  // namespace Game
