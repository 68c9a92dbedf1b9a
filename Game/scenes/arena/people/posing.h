#pragma once
#include "platform/scene/figure.h"

namespace Game {

class ArenaScenePresenter;

/// Goes over to another motion from wherever a figure is.
void ChangeMotion(Platform::Stance& stance, Platform::Motion motion, uint8_t variant);

/// Somebody dies whom the game does not know any more.
void LetFall(Platform::Stance& stance);

/// After each tick: who has long stood with nothing to do stretches, or looks around.
void FidgetWhileIdle(ArenaScenePresenter& arena);

/// In each frame: everybody stands, walks or does as the model and the clock say.
void PosePeople(ArenaScenePresenter& arena);

}  // namespace Game
