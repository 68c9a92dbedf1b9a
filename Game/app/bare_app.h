#pragma once
#include <filesystem>
#include <utility>

#include "Game/Popups/interface_locker.h"
#include "Game/Popups/popup_manager.h"
#include "Game/app/ads_manager.h"
#include "Game/app/analytics/tracker.h"
#include "Game/app/flow.h"
#include "Game/app/intents.h"
#include "Game/app/platform_controller.h"
#include "Game/app/reminders/push_notification_manager.h"
#include "Game/app/runner.h"
#include "Game/app/vibrator.h"
#include "Game/language/lang_manager.h"
#include "Game/language/languages.h"
#include "Game/scenes/notify_manager.h"
#include "Game/scenes/shared_scene.h"
#include "Game/sound/sound_manager.h"
#include "Game/ui/tutor_flags.h"
#include "Game/ui/tutor_marks.h"
#include "platform/services/clock.h"
#include "platform/services/desktop_phone.h"
#include "platform/services/prefs.h"
#include "platform/ui/stage.h"
#include "velmora/logs.h"
#include "velmora/time/async_delay_system.h"
#include "zorva_core/core/core.h"

namespace Game {

/// All that screens are given, without the start of the app: for tests and for the gallery. It shows what lies over every scene.
struct BareApp {
    struct Runner : IRunner {
        std::string id = "ybndrfg8ejkmcpqxot1uwisza3";
        std::string userId() const override { return id; }
        std::string status() const override { return "Running [Online]"; }
        const IQXSignal<>& changedSignal() const override { return changed; }
        void DeleteCredsAndRestart() override { id.clear(); }
        QXSignalEmitter<> changed{true};
    };
    struct NoServer : IServerOps {
        ServerConflict accounts;
        bool isBound() const override { return false; }
        const ServerConflict& conflict() const override { return accounts; }
        Async<ServerBindResult> Bind() override { return ServerBindResult::Failure; }
        Async<ServerBindResult> Tear() override { return ServerBindResult::Failure; }
    };
    struct TracerLogger : IQXLogger {
        void Log(std::string_view message) override { Tracer::Trace(message); }
        void LogError(std::string_view message) override { Tracer::TraceError(message); }
    };

    BareApp(Platform::Stage& on, ZorvaCore& game, const std::filesystem::path& data, const std::filesystem::path& home)
        : stage(on), core(game), prefs(home / "prefs.json"), lang(data, settings) {
        platform.SetPopups(popup);
    }

    Platform::Stage& stage;
    ZorvaCore& core;
    Prefs prefs;
    LocalSettings settings{prefs, englishLanguage};
    LangManager lang;
    Audio audio{stage};
    Assets assets{stage};
    SoundManager sound{stage, audio, assets, settings};
    DesktopPhone phone;
    FakePlatformController platform{phone, prefs, "2.0.10.rc3", ""};
    Runner runner;
    TutorMarks tutorMarks;
    InterfaceLockerPresenter locker;
    NoServer serverOps;
    TracerLogger logger;
    Clock clock;
    AsyncDelaySystem delayer{clock};
    std::shared_ptr<void> delays = stage.Each(Phase::Delays, "Delays", [this] { delayer.Execute(); });
    Tracker tracker{logger};
    DesktopAds video;
    DesktopConsent consent;
    AdsManager ads{video, consent, tracker, core, delayer, logger};
    Vibrator vibrator{platform, settings};
    IntentSpace intent;
    PushNotificationManager pushNotifications{core, intent, platform, tracker, settings, logger};
    ZorvaAppFlow flow{stage,      core,       settings, lang,      sound,   platform, runner,   popup,  notify,
                      tutorFlags, tutorMarks, locker,   serverOps, tracker, ads,      vibrator, intent, pushNotifications};
    PopupManager popup{flow};
    NotifyManager notify{flow};
    TutorFlags tutorFlags{flow};
    SharedScenePresenter sharedScene{flow};
};

}  // namespace Game
