#pragma once
#include "Game/app/local_settings.h"
#include "Game/app/platform_controller.h"

namespace Game {

/// Short vibrations mark moments of play, unless the player has switched them off.
class Vibrator {
public:
    enum class Type : int32_t { None, DamageInPopup, ActivePerkUse, WeaponBroken, CarCollision, NewLevel, PlayerAttack, PlayerDamage };

    Vibrator(PlatformController& platform, const LocalSettings& settings) : _platform(platform), _settings(settings) {}

    /// What is heavier than usual is felt for longer.
    void TryVibrate(Type type, float weight = 1) {
        static constexpr int milliseconds[] = {0, 50, 50, 0, 100, 150, 15, 25};
        const size_t row = size_t(type);
        if (_settings.isVibrationOn && row < std::size(milliseconds) && milliseconds[row])
            _platform.Vibrate(int(float(milliseconds[row]) * weight + 0.5f));
    }

private:
    PlatformController& _platform;
    const LocalSettings& _settings;
};

}  // namespace Game
