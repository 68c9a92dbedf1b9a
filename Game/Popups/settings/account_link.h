#pragma once
#include "velmora/tasks/async.h"

namespace Game {

struct ZorvaAppFlow;

/// Whether the phone's account for games keeps the player's progress.
bool IsAccountLinked(const ZorvaAppFlow& flow);
/// Not while that is being changed, nor offline.
bool CanChangeAccountLink(const ZorvaAppFlow& flow);
/// Links it, or frees it again. This goes on when the screen that asked for it has gone.
void ChangeAccountLink(ZorvaAppFlow& flow);

}  // namespace Game
