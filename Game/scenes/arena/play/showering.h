#pragma once
#include "Game/app/intent_system.h"

namespace Game {

class ArenaScenePresenter;

/// The player goes to the shower by himself, and nothing else counts meanwhile. He gives up when he gets no nearer.
IntentAction TakeShower(ArenaScenePresenter& arena, const IntentSpace::Shower& wish);

}  // namespace Game
