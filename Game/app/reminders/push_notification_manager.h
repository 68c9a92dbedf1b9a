#pragma once
#include "Game/language/local_settings.h"
#include "velmora/error_guard.h"

namespace Zorva {
class ZorvaCore;
}

namespace Game {

class PlatformController;
class Tracker;
struct IntentSpace;

/// Has the phone remind the player while the app is away.
class PushNotificationManager {
public:
    PushNotificationManager(const Zorva::ZorvaCore& core, IntentSpace& intents, PlatformController& platform, Tracker& tracker,
                            const LocalSettings& settings, Velmora::IQXLogger& logger)
        : _core(core), _intents(intents), _platform(platform), _tracker(tracker), _settings(settings), _guard(logger) {}

    /// When the app pauses.
    void ScheduleLocalNotifications();
    /// When it comes back, after it has looked which one brought the player.
    void CancelAllLocalNotifications();
    void ClearAllNotifications();
    void SetNotificationLaunchId();
    /// The one that brought the player last, or -1.
    int lastClickedNotificationId() const { return _lastClickedNotificationId; }

private:
    const Zorva::ZorvaCore& _core;
    IntentSpace& _intents;
    PlatformController& _platform;
    Tracker& _tracker;
    const LocalSettings& _settings;
    Velmora::ErrorGuard _guard;
    int _lastClickedNotificationId = -1;
};

}  // namespace Game
