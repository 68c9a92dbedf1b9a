#pragma once
#include <filesystem>
#include <utility>

#include "Game/Popups/interface_locker.h"
#include "Game/Popups/popup_manager.h"
#include "Game/app/flow.h"
#include "Game/app/platform_controller.h"
#include "Game/app/runner.h"
#include "Game/language/lang_manager.h"
#include "Game/language/languages.h"
#include "Game/scenes/notify_manager.h"
#include "Game/scenes/shared_scene.h"
#include "Game/sound/sound_manager.h"
#include "Game/ui/tutor_flags.h"
#include "Game/ui/tutor_marks.h"
#include "platform/services/desktop_phone.h"
#include "platform/services/prefs.h"
#include "platform/ui/stage.h"
#include "zorva_core/core/core.h"

namespace Game {

/// All that screens are given, without the start of the app: for tests and for the gallery. It shows what lies over every scene.
struct BareApp {
    struct Runner : IRunner {
        std::string id = "ybndrfg8ejkmcpqxot1uwisza3";
        std::string userId() const override { return id; }
    };

    BareApp(Platform::Stage& on, ZorvaCore& game, const std::filesystem::path& data, const std::filesystem::path& home)
        : stage(on), core(game), prefs(home / "prefs.json"), lang(data, settings) {}

    Platform::Stage& stage;
    ZorvaCore& core;
    Prefs prefs;
    LocalSettings settings{prefs, englishLanguage};
    LangManager lang;
    Audio audio{stage};
    Assets assets{stage};
    SoundManager sound{stage, audio, assets, settings};
    DesktopDevice device;
    DesktopClipboard clipboard;
    DesktopReview review;
    PlatformController platform{device, clipboard, review, "2.0.10.rc3", 200100864};
    Runner runner;
    TutorMarks tutorMarks;
    InterfaceLockerPresenter locker;
    ZorvaAppFlow flow{stage, core, settings, lang, sound, platform, runner, popup, notify, tutorFlags, tutorMarks, locker};
    PopupManager popup{flow};
    NotifyManager notify{flow};
    TutorFlags tutorFlags{flow};
    SharedScenePresenter sharedScene{flow};
};

}  // namespace Game
