#pragma once

namespace Zorva {
class ZorvaCore;
}
namespace Platform {
class Stage;
}

namespace Game {

class AdsManager;
class IRunner;
class IServerOps;
class InterfaceLockerPresenter;
class LangManager;
class LocalSettings;
class NotifyManager;
class PlatformController;
class PopupManager;
class PushNotificationManager;
class SoundManager;
class Tracker;
class TutorFlags;
class TutorMarks;
class Vibrator;
struct IntentSpace;

/// What presenters are given: the game, and what all screens share. The app owns it all.
struct ZorvaAppFlow {
    Platform::Stage& stage;
    Zorva::ZorvaCore& core;
    LocalSettings& settings;
    LangManager& lang;
    SoundManager& sound;
    PlatformController& platform;
    IRunner& runner;
    PopupManager& popup;
    NotifyManager& notify;
    TutorFlags& tutorFlags;
    TutorMarks& tutorMarks;
    InterfaceLockerPresenter& locker;
    IServerOps& serverOps;
    Tracker& tracker;
    AdsManager& ads;
    Vibrator& vibrator;
    IntentSpace& intent;
    PushNotificationManager& pushNotifications;
};

}  // namespace Game
