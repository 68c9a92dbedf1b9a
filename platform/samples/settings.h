#pragma once
#include <array>

#include "platform/ui/ui.h"

namespace Platform::Samples {

/// Settings: values go in, and a new one comes out when the player changed it.
struct Settings {
    int language = 0, speedUnit = 0;
    float music = 0.6f, sounds = 0.8f;
    bool isSimple = false, isVibrating = true, isFast = true, isStreaming = false, isAsking = false, isClosed = false;
    int soundsHeard = 0;  // while the volume is pulled
};

inline void Draw(Ui& ui, Settings& settings) {
    constexpr std::array<std::string_view, 9> languages{"English",  "Русский",  "Deutsch", "Español", "Português",
                                                        "Italiano", "Français", "한국어",  "日本語"};
    constexpr std::array<std::string_view, 2> speedUnits{"km/h", "mph"};
    ui.Title(Tr("ui.settings"));
    if (auto values = ui.Grid()) {
        if (auto chosen = ui.Choice(Tr("ui.settings.language"), languages, settings.language, {.icon = "ui_language"}))
            settings.language = *chosen;
        if (auto chosen = ui.Choice(Tr("ui.settings.speed"), speedUnits, settings.speedUnit, {.icon = "ui_speed"}))
            settings.speedUnit = *chosen;
        if (auto volume = ui.Slider(Tr("ui.settings.music"), settings.music, {.icon = "ui_music"})) settings.music = *volume;
        if (auto volume = ui.Slider(Tr("ui.settings.sounds"), settings.sounds, {.icon = "ui_volume"})) settings.sounds = *volume;
        settings.soundsHeard += ui.IsHeld();
        if (auto isOn = ui.Switch(Tr("ui.settings.simplified_graphic"), settings.isSimple, {.icon = "ui_graphics"}))
            settings.isSimple = *isOn;
        if (auto isOn = ui.Switch(Tr("ui.settings.vibration"), settings.isVibrating, {.icon = "ui_vibration"}))
            settings.isVibrating = *isOn;
        if (auto isOn = ui.Switch(Tr("ui.settings.fps"), settings.isFast, {.icon = "ui_fps"})) settings.isFast = *isOn;
        if (auto isOn = ui.Switch(Tr("ui.settings.streamer"), settings.isStreaming, {.icon = "ui_streamer"})) settings.isAsking = *isOn;
    }
    auto buttons = ui.Grid();
    if (ui.Button(Tr("ui.settings.notifications"), {.icon = "ui_bell"})) settings.isVibrating = true;
    if (ui.Button(Tr("ui.settings.rules"), {.icon = "ui_rules"})) settings.isSimple = true;
    if (ui.Button(Tr("ui.settings.ad_reject"), {.enabled = false})) settings.isSimple = false;
}

/// The settings fill the screen; turning on the streamer mode asks first.
inline void DrawSettings(Ui& ui, Settings& settings) {
    if (auto popup = ui.FullPopup("settings")) {
        if (ui.Close()) settings.isClosed = true;
        Draw(ui, settings);
    }
    if (!settings.isAsking) return;
    auto ask = ui.Popup("ask");
    ui.Text(Tr("ui.settings.warning_streamer"));
    auto answers = ui.Buttons();
    if (ui.Button("yes", Tr("ui.accept_button"), {.look = ElementLook::Main})) {
        settings.isStreaming = true;
        settings.isAsking = false;
    }
    if (ui.Button("no", Tr("ui.decline_button")) || ask.tapped) settings.isAsking = false;
}

}  // namespace Platform::Samples
