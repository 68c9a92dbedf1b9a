#include "Game/scenes/arena/view/ambience.h"

#include <sstream>

#include "Game/Popups/popup_manager.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/sound/sound_manager.h"

namespace Game {

ArenaDecorEffects::ArenaDecorEffects(ArenaScenePresenter& arena) : _arena(arena) {
    std::istringstream names{std::string(arena.location.sounds)};
    for (std::string name; names >> name;) _sounds.push_back({name, Pause()});
}

float ArenaDecorEffects::Pause() { return std::uniform_real_distribution<float>(6, 20)(_random); }

void ArenaDecorEffects::Execute() {
    if (_arena.flow.popup.topName() == "MapPopupPresenter") {
        for (const DecorSound& sound : _sounds)
            if (sound.channel) sound.channel->Stop();
        _sounds.clear();
    }
    const bool hasSigns = _arena.weather.mood.hasSigns;
    for (DecorSound& sound : _sounds) {
        if (!hasSigns && sound.name.starts_with("neon")) {
            if (const auto heard = std::exchange(sound.channel, nullptr)) heard->Stop();
            continue;
        }
        if (sound.channel && sound.channel->isPlaying()) continue;
        if (std::exchange(sound.channel, nullptr)) sound.rest = Pause();
        sound.rest -= _arena.frameTime;
        if (sound.rest <= 0) sound.channel = _arena.flow.sound.PlaySound(SoundName(sound.name), {.volume = 0.5f});
    }
}

}  // namespace Game
