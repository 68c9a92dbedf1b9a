#pragma once
#include <cstdint>
#include <vector>

#include "Game/language/local_settings.h"

namespace Zorva {
class ZorvaWorld;
}

/// What the phone reminds the player of while the app is away.
namespace Game {

enum class NotificationCode : int32_t {
    DailyReward = 1,
    Day3,
    TensionEnd,
    Quest_1_2,
    Quest_1_5,
    Quest_1_10,
    BackToGame,
    AdsIsReady,
    Day5,
    DailyRewardAfterDay,
    All = DailyRewardAfterDay  // the last
};

struct PlannedNotification {
    NotificationCode code;
    int64_t timeLeft;  // in seconds

    bool operator==(const PlannedNotification&) const = default;
};

/// Reminders of what waits in the world, none at night and few of them each day. `now` is the clock on the wall, in seconds.
std::vector<PlannedNotification> PlanNotifications(const Zorva::ZorvaWorld& world, int64_t now, const LocalSettings& settings);

}  // namespace Game
