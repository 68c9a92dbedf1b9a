#pragma once
#include <optional>

#include "Game/app/dev_keys.h"

namespace Game {

/// What testers change in the running client, by keys or in the admin panel. None of it is stored, and without them all stays as it is
/// here.
struct DevTools {
    explicit DevTools(ZorvaAppFlow& flow) : keys(flow) {}

    DevKeys keys;
    bool isFpsVisible = false, isJsonVisible = false;
    bool isRainDebugOn = false, isRaining = false;  // while the first is on, the second decides
    bool overrideCamHeight = false;
    float debugCamHeight = 15;
    float hour = 22;
    bool isTimeOverriden = false;
    std::optional<float> forcedHour;  // chosen since the time is overridden; until then it stands still
    bool canAlwaysHack = false;       // cars in the ride, without an attempt
    bool canChangeSpawnPercent = false;
    float spawnPercent = 0.05f;  // of cars that can be hacked
};

}  // namespace Game
