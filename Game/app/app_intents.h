#pragma once
#include "Game/app/intent_system.h"

/// Wishes that can be had on any screen.
namespace Game {

struct ZorvaAppFlow;

/// For who came by the reminder that promised it.
IntentAction GetDay5Reward(ZorvaAppFlow& flow);
/// Out of the menu.
IntentAction StartPlaying(ZorvaAppFlow& flow);

}  // namespace Game
