#pragma once
#include "Game/app/intent_system.h"

namespace Game {

class ArenaScenePresenter;

/// Blows, shots, reloading, perks and super hits. Whoever is too far away is walked up to, unless the stick leads elsewhere; what cannot be
/// is told, and never becomes a command.
IntentAction Fight(ArenaScenePresenter& arena, const IntentSpace::Action& wish);

IntentAction Emote(ArenaScenePresenter& arena, const IntentSpace::Emote& wish);
/// Whatever the player does ends his emotions.
IntentAction ClearActivity(ArenaScenePresenter& arena);
IntentAction ClearStealth(ArenaScenePresenter& arena);
/// While he fights, and where one may fight.
IntentAction MaintainBattleMode(ArenaScenePresenter& arena);

}  // namespace Game
