#pragma once
#include <map>

#include "platform/ui/words.h"

/// A few terms, so that the sample screens can speak.
namespace Platform::Samples {

/// A text that is no key says itself.
inline std::string_view EnglishOf(std::string_view key) {
    static const std::map<std::string_view, std::string_view> terms{
        {"ui.settings", "Settings"},
        {"ui.settings.language", "Language"},
        {"ui.settings.speed", "Speed"},
        {"ui.settings.music", "Music"},
        {"ui.settings.sounds", "Sounds"},
        {"ui.settings.simplified_graphic", "Simple graphics"},
        {"ui.settings.vibration", "Vibration"},
        {"ui.settings.fps", "60 frames per second"},
        {"ui.settings.streamer", "Streamer mode"},
        {"ui.settings.notifications", "Notifications"},
        {"ui.settings.rules", "Rules and privacy"},
        {"ui.settings.ad_reject", "Ad consent"},
        {"ui.settings.warning_streamer", "Some music tracks are left out, so that your stream is not muted. Turn it on?"},
        {"ui.accept_button", "Yes"},
        {"ui.decline_button", "No"},
        {"ui.inventory", "Inventory"},
        {"ui.inventory.use", "Use"},
        {"ui.inventory.split", "Split"},
        {"ui.inventory.delete", "Delete"},
        {"ui.equip", "Equipment"},
        {"ui.equip.armor", "Armour"},
        {"ui.equip.damage", "Damage"},
        {"ui.equip.speed", "Speed"},
        {"ui.equip.attack_speed", "Attack speed"},
        {"ui.level", "Level {0}"},
        {"ui.wins", "<color=#85F0D1>{0}</color> won <b>{1}</b> of 3"},
    };
    const auto found = terms.find(key);
    return found == terms.end() ? key : found->second;
}

inline void SpeakEnglish() { SetTerms(EnglishOf); }

}  // namespace Platform::Samples
