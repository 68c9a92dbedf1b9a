#pragma once
#include "Game/app/intent_system.h"

namespace Game {

class ArenaScenePresenter;

/// The stick leads: what the player was on his way to do is off, but for a fight.
IntentAction Walk(ArenaScenePresenter& arena, const IntentSpace::Move& way);
/// Who touches the stick anew does not want to walk to the one at whom he aims a perk.
IntentAction StartWalking(ArenaScenePresenter& arena);

}  // namespace Game
