#pragma once
#include <string>
#include <string_view>
#include <type_traits>

#include "platform/services/prefs.h"
#include "velmora/signals/signal.h"

namespace Game {

/// A preference of this device under its key. It reads as its value, and what it is set to is stored:
///
///     if (settings.isVibrationOn) …
///     settings.isVibrationOn = false;
template <class T>
class Setting {
public:
    Setting(Platform::Prefs& prefs, std::string_view key, T missing) : _prefs(prefs), _key(key), _missing(missing) {}
    Setting(const Setting&) = delete;

    operator T() const {
        if constexpr (std::is_same_v<T, float>)
            return _prefs.GetFloat(_key, _missing);
        else if constexpr (std::is_same_v<T, std::string>)
            return _prefs.GetString(_key, _missing);
        else if constexpr (std::is_same_v<T, bool>)
            return _prefs.GetInt(_key, _missing) > 0;
        else
            return T(_prefs.GetInt(_key, int(_missing)));
    }
    void operator=(T value) {
        if constexpr (std::is_same_v<T, float>)
            _prefs.SetFloat(_key, value);
        else if constexpr (std::is_same_v<T, std::string>)
            _prefs.SetString(_key, value);
        else
            _prefs.SetInt(_key, int(value));
    }
    bool IsStored() const { return _prefs.Has(_key); }

private:
    Platform::Prefs& _prefs;
    const std::string_view _key;
    const T _missing;
};

/// With low graphics, scenes have half the screen's pixels across and down. Where the processor paints, that takes less than three fifths
/// of the time; with 0.7 it would be four fifths.
inline constexpr float simpleSceneDetail = 0.5f;

enum class SpeedUnit : int32_t { KmPerHour, MilesPerHour };

/// What the player prefers on this device: names, keys and what holds until something else is chosen.
class LocalSettings {
public:
    /// `deviceLanguage` is a number of the language table: languages.h.
    LocalSettings(Platform::Prefs& prefs, int deviceLanguage) : deviceLanguage(deviceLanguage), _prefs(prefs) {}

    const int deviceLanguage;

private:
    Platform::Prefs& _prefs;

public:
    Setting<int> currLanguage{_prefs, "curr_lang", deviceLanguage};
    Setting<float> soundsVolume{_prefs, "sounds_volume", -1}, musicVolume{_prefs, "music_volume", -1};
    Setting<bool> isMute{_prefs, "mute", false}, isMusicMute{_prefs, "music_mute", false};  // of old versions, which had no volumes
    Setting<bool> isStreamerModeOn{_prefs, "is_streamer_mode_on", false};
    Setting<bool> isVibrationOn{_prefs, "is_vibration_on", true};
    Setting<bool> isFps60Lock{_prefs, "FPS", false};
    Setting<bool> isRewardNotificationsEnabled{_prefs, "reward_notifications_enabled", true};
    Setting<bool> isTensionNotificationsEnabled{_prefs, "tension_notifications_enabled", true};
    Setting<bool> isOtherNotificationsEnabled{_prefs, "other_notifications_enabled", true};
    Setting<bool> areTermsAccepted{_prefs, "is_license_shown_new", false};
    Setting<int> lastBuildNumberForPatchnotes{_prefs, "last_build_number_for_patchnotes", 0};
    Setting<int> currentChatRoomId{_prefs, "roomId", -1}, lastChatRoomId{_prefs, "lastRoomId", -1};
    Setting<bool> isChatMuted{_prefs, "chat_mute", false};
    Setting<std::string> isIdfaRequested{_prefs, "idfa_requested", ""};  // of a phone that asks before adverts may know it

    /// Follows the language until the player chooses one.
    SpeedUnit speedUnit() const { return _speedUnit.IsStored() ? SpeedUnit(_speedUnit) : defaultSpeedUnit(); }
    SpeedUnit defaultSpeedUnit() const;
    void SetSpeedUnit(SpeedUnit unit) { _speedUnit = unit; }

    bool hasGraphicSettings() const { return _isLowGraphics.IsStored(); }
    bool isLowGraphics() const { return _isLowGraphics; }
    void SetLowGraphics(bool isLow);
    /// Calls a new listener at once.
    const Velmora::IQXSignal<>& graphicsChanged() const { return _graphicsChanged; }

    /// Until then a change is lost with the process.
    void Save() { _prefs.Save(); }

    /// True once, if an old version has noted so. The player's world keeps it from then on.
    bool TakeCypherWasOpenedOnce();

private:
    Setting<SpeedUnit> _speedUnit{_prefs, "speed_units", SpeedUnit::KmPerHour};
    Setting<bool> _isLowGraphics{_prefs, "low_graphics", false};
    Velmora::QXSignalEmitter<> _graphicsChanged{true};
};

}  // namespace Game
