#pragma once
#include "Game/figures/characters.h"
#include "Game/scenes/arena/view/avatar.h"

namespace Game {

class ArenaScenePresenter;

/// Something is heard from where somebody is.
std::shared_ptr<SoundChannel> SoundFrom(ArenaScenePresenter& arena, const Avatar& who, SoundName name, float delay = 0, bool loop = false);
/// What he is heard doing: a new sound ends the last one, and none is silence.
void SetActivitySound(Avatar& who, std::shared_ptr<SoundChannel> sound = {});

/// His voice and his steps.
const AgentSoundGroup& VoiceOf(const Avatar& who);
/// Of the weapon in his hand, or of the hand.
const WeaponSound& WeaponSoundOf(const Avatar& who);

}  // namespace Game
