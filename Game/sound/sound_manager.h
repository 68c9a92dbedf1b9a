#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Game/language/local_settings.h"
#include "Game/sound/sound_names.h"
#include "platform/scene/world.h"
#include "platform/services/assets.h"
#include "platform/services/audio.h"
#include "platform/ui/stage.h"
#include "zorva_core/spaces/enums.h"

namespace Game {

/// What a sound's name does not say.
struct SoundForm {
    std::weak_ptr<const Platform::Body> follow = {};  // it comes from this thing in the scene, and stays where that was last
    bool loop = false;
    float duration = 0;   // seconds after which it ends in any case; 0: none
    float distance = 10;  // from which a thing is not heard any more
    float volume = 1;
    float delay = 0;  // seconds
};

/// A sound that plays. One that is looped without a duration ends when nobody holds its channel any more.
class SoundChannel {
public:
    SoundChannel(std::string soundName, float volume) : _soundName(std::move(soundName)) { SetVolume(volume); }

    const std::string& soundName() const { return _soundName; }
    bool isPlaying() const { return _isPlaying; }
    void Stop() { _isPlaying = false; }
    float volume() const { return _volume; }
    void SetVolume(float volume) { _volume = volume > 0 ? std::min(volume, 1.f) : 0; }

    float pitch = 1;  // 2 is an octave higher

private:
    const std::string _soundName;
    bool _isPlaying = true;
    float _volume = 1;
};

/// Plays all sounds, one piece of music and the sound of the place, each as loud as the player wants it. What was never heard before is
/// loaded first. In streamer mode, music that belongs to others stays silent.
class SoundManager {
public:
    SoundManager(Platform::Stage& stage, Platform::Audio& audio, Platform::Assets& assets, LocalSettings& settings);

    /// Null for no name. A group's name plays one of its sounds.
    std::shared_ptr<SoundChannel> PlaySound(SoundName name, SoundForm form = {});
    /// Takes the place of the last one.
    void SetAmbient(SoundName name);
    /// From where the scene is heard, and which way its listener looks.
    void SetListener(const Platform::Pose& listener) { _listener = listener; }

    // Music takes the place of what played before. Its name is shown a while later, if somebody wants it.
    void StartMusicImmediately(SoundName name, bool shouldShowMusicName = false) { PlayMusic(name, {true, false, shouldShowMusicName}); }
    void StartMusicWithFade(SoundName name, bool shouldShowMusicName = false) { PlayMusic(name, {true, true, shouldShowMusicName}); }
    void PlayMusicOnce(SoundName name, bool withFade, bool shouldShowMusicName = false) {
        PlayMusic(name, {false, withFade, shouldShowMusicName});
    }
    void StopMusicImmediately();
    void StopMusicWithFade();
    std::string currentMusicName() const { return _music ? _music->soundName() : std::string(); }
    std::string currentAmbientName() const { return _ambient ? _ambient->soundName() : std::string(); }

    float soundVolume() const { return _settings.soundsVolume; }
    float musicVolume() const { return _settings.musicVolume; }
    bool isSoundMute() const { return soundVolume() < 0.03f; }
    bool isMusicMute() const { return musicVolume() < 0.05f; }
    void SetSoundVolume(float volume);
    void SetMusicVolume(float volume);
    /// The setting has changed.
    void OnStreamerModeChanged();
    /// In streamer mode: this music belongs to others.
    bool IsRefused(std::string_view name) const;

    const Velmora::IQXSignal<>& onStopOncePlayedMusicSignal() const { return _musicEnded; }
    const Velmora::IQXSignal<>& shouldShowMusicNameSignal() const { return _musicNameDue; }
    const Velmora::IQXSignal<>& streamerModeChangedSignal() const { return _streamerModeChanged; }

private:
    struct MusicForm {
        bool loop, withFade, shouldShowName;
    };
    struct Playing {
        std::shared_ptr<SoundChannel> channel;
        SoundForm form;
        Velmora::Async<> loading;
        double since;  // when it was asked for, and then when it began
        bool isMusic = false, isPlaced = false;
        Platform::Vec3 place = {};
        float fade = 1, fading = 0;                   // how far it has come up, and by how much a second
        std::shared_ptr<Platform::Voice> voice = {};  // none until it begins
    };

    /// What was heard lately is soon heard again. The others are let go.
    struct Heard {
        explicit Heard(Platform::Assets& assets) : loader(assets) {}
        Platform::AssetLoader loader;
        Velmora::Async<> loading;
        double last = 0;
    };

    std::shared_ptr<SoundChannel> Start(std::string name, SoundForm form, Velmora::Async<> loading);
    void PlayMusic(SoundName name, MusicForm form);
    void Advance();
    /// False when the sound is over.
    bool Advance(Playing& sound, float seconds);
    /// How loud it arrives, and from which side.
    std::pair<float, float> Hear(Playing& sound) const;

    Platform::Stage& _stage;
    Platform::Audio& _audio;
    Platform::Assets& _assets;
    LocalSettings& _settings;
    std::vector<Playing> _playing;
    std::shared_ptr<SoundChannel> _music, _ambient;
    double _musicNameAt = 0;  // 0: it is not shown
    double _time;
    Platform::Pose _listener;

    Platform::AssetLoader _musicLoader, _ambientLoader;
    std::map<std::string, Heard> _heard;
    Velmora::QXSignalEmitter<> _musicEnded, _musicNameDue, _streamerModeChanged;
    std::shared_ptr<void> _everyFrame;
};

void PlayConsumeSound(SoundManager& sound, Zorva::ConsumeAction action);

}  // namespace Game
