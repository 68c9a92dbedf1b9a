#include "Game/language/local_settings.h"

#include "Game/language/languages.h"

namespace Game {

SpeedUnit LocalSettings::defaultSpeedUnit() const {
    return currLanguage == englishLanguage ? SpeedUnit::MilesPerHour : SpeedUnit::KmPerHour;
}

void LocalSettings::SetLowGraphics(bool isLow) {
    if (isLow == _isLowGraphics) return;
    _isLowGraphics = isLow;
    _graphicsChanged.Emit();
}

bool LocalSettings::TakeCypherWasOpenedOnce() {
    constexpr std::string_view key = "isCypherWasOpenedOnce";
    const bool wasOpened = _prefs.GetInt(key) > 0;
    _prefs.Delete(key);
    return wasOpened;
}

}  // namespace Game
