#include "Game/scenes/arena/people/sounds.h"

#include "Game/figures/weapon_view.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/sound/sound_manager.h"

namespace Game {

std::shared_ptr<SoundChannel> SoundFrom(ArenaScenePresenter& arena, const Avatar& who, SoundName name, float delay, bool loop) {
    return arena.flow.sound.PlaySound(name, {.follow = who.body, .loop = loop, .delay = delay});
}

void SetActivitySound(Avatar& who, std::shared_ptr<SoundChannel> sound) {
    if (who.agent.sound) who.agent.sound->Stop();
    who.agent.sound = std::move(sound);
}

const AgentSoundGroup& VoiceOf(const Avatar& who) {
    return CharacterOf(who.body->key).GetGroupBy(who.isGhost ? 0 : (*who.entity)[Field::seed].val);
}

const WeaponSound& WeaponSoundOf(const Avatar& who) {
    const WeaponView* weapon = who.agent.weapon;
    return weapon && who.body->stance.arm != Arm::None ? weapon->sound : VoiceOf(who).hands;
}

}  // namespace Game
