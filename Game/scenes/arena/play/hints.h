#pragma once
#include <deque>

#include "Game/ui/tutor_marks.h"
#include "zorva_core/spaces/event.h"

namespace Game {

class ArenaScenePresenter;

/// New players are shown what to press, when it is of use, until they have done it.
struct HudHints {
    explicit HudHints(ZorvaAppFlow& flow);

    TutorElementPresenter dpad, attack, fatality, superHit, quickSlot;
    std::deque<Event::ShowTutorPopup> popups;  // that wait for the HUD
};

void HintAttack(ArenaScenePresenter& arena);
void HintFatality(ArenaScenePresenter& arena);
void HintSuperHit(ArenaScenePresenter& arena);
/// Where the painkillers are, once one is hurt.
void HintQuickSlot(ArenaScenePresenter& arena);

// Whether the player may still need them, when he comes in.
bool NeedsAttackHint(ArenaScenePresenter& arena);
bool NeedsFatalityHint(ArenaScenePresenter& arena);

}  // namespace Game
