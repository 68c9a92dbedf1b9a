#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <chrono>
#include <memory>
#include <optional>

#include "Game/app/account/runner_system.h"
#include "Game/app/account/test_account.h"
#include "Game/app/ads_manager.h"
#include "Game/app/analytics/tracker.h"
#include "Game/app/android/android_controller.h"
#include "Game/app/platform_controller.h"
#include "Game/app/popup_ports.h"
#include "Game/app/zorva_global.h"
#include "platform/services/desktop_phone.h"
#include "platform/services/prefs.h"
#include "velmora/inject.h"
#include "velmora/tasks/async_race.h"
#include "zorva_core/core/core_test.h"
#include "zorva_core/scripts/game_nodes.h"
#include "zorva_core/session/test_server.h"

namespace Game {

/// A popup stays open until a test answers it.
struct TestPopups : IConnectionPopupManager, IPlatformPopupManager {
    std::string open;
    AsyncSource<bool> answer;

    void Answer(bool isYes) {
        open.clear();
        answer.Complete(isYes);
    }
    Async<bool> Show(std::string name) {
        open = std::move(name);
        answer = AsyncSource<bool>();
        return answer.task();
    }
    static Async<> WhenGone(Async<bool> popup) { co_await popup; }

    Async<> ShowMaintenance() override { return WhenGone(Show("maintenance")); }
    Async<> ShowUpgrade() override { return WhenGone(Show("upgrade")); }
    Async<> ShowConnectionError() override { return WhenGone(Show("error")); }
    Async<bool> ShowBindConflict(ServerConflict conflict) override { return Show("conflict with " + conflict.b.nick); }
    Async<bool> ShowDeviceWarning() override { return Show("device"); }
    Async<bool> ShowLogin(std::string) override { return true; }
};

/// What an account service, a game server and one device keep from start to start.
struct AccountTest : Zorva::CoreTest {
    AccountTest() {
        QXInject::StaticContainer().Bind<IQXLogger>(log);
        AddGameNodes(refs);
        refs.LoadFrom(DATA_FOLDER);
        for (uint16_t port = uint16_t(20000 + getpid() * 31 % 12000); !service.port; port = uint16_t(port + 997)) try {
                server.transport.Start(port);
                service.port = port;
            } catch (const SocketError&) {
            }
        net.Start(0);
    }
    ~AccountTest() override { QXInject::StaticContainer().Clear(); }

    TestFolder home;
    TestAccount service{0};
    Zorva::ZorvaRefsWorld refs{log};
    Zorva::TestServer server{clock, log, sockets, refs, [this](const Guid& id) { return service.AuthOf(id); }};
};

/// One start of the app on a desktop or a phone, as far as it goes online.
struct AccountApp {
    explicit AccountApp(AccountTest& on, bool isPhone = false) : test(on) {
        if (isPhone)
            platform = std::make_unique<AndroidController>(phone, plugin, prefs, "2.0.10.rc3", test.service.url);
        else
            platform = std::make_unique<FakePlatformController>(phone, prefs, "2.0.10.rc3", test.service.url);
        phone.signIn.user = "trinity";
        platform->SetPopups(popups);
        core.LoadRefs(DATA_FOLDER);
        runner.emplace(ZorvaRunnerSystem::Services{core, global, tracker, *platform, crashes, test.clock, delayer, test.log},
                       test.home.path, test.service.url, Platform::HttpLimits{.whole = std::chrono::seconds(1), .size = 64 << 10});
        runner->SetPopups(popups);
    }

    Async<> Start() {
        co_await ads.Init();
        co_await Race(platform->Load(), delayer.Delay(std::chrono::seconds(30)));
        runner->Start();
    }
    void Frame() {
        runner->Execute();
        delayer.Execute();
        if (isServerThere) test.server.Frame();
        test.service.Frame();
        test.clock.ms += 20;
        usleep(100);
    }
    /// False if it takes too long.
    template <class F>
    bool Await(F isSo) {
        for (int frame = 0; frame < 20'000; ++frame, Frame())
            if (isSo()) return true;
        return false;
    }
    bool AwaitOnline() {
        return Await([&] { return runner->status() == "Running [Online]"; });
    }
    bool AwaitPopup(const std::string& name) {
        return Await([&] { return popups.open == name; });
    }
    template <class T>
    T Wait(Async<T> asked) {
        std::optional<T> heard;
        Hear(std::move(asked), heard);
        EXPECT_TRUE(Await([&] { return heard.has_value(); }));
        return heard.value_or(T());
    }
    template <class T>
    static Async<> Hear(Async<T> asked, std::optional<T>& heard) {
        heard = co_await asked;
    }

    AccountTest& test;
    bool isServerThere = true;
    Platform::Prefs prefs{test.home.path / "prefs.json"};
    Platform::DesktopPhone phone;
    Platform::DesktopAndroidPlugin plugin;
    Platform::DesktopCrashReporter crashes;
    Platform::DesktopAds video;
    Platform::DesktopConsent consent;
    TestPopups popups;
    std::unique_ptr<PlatformController> platform;
    AsyncDelaySystem delayer{test.clock};
    Tracker tracker{test.log};
    Zorva::ZorvaCore core{test.clock, test.log, test.net, test.storage, tracker, Zorva::ZorvaEnviroment::Production};
    ZorvaGlobal global;
    AdsManager ads{video, consent, tracker, core, delayer, test.log};
    std::optional<ZorvaRunnerSystem> runner;
};

}  // namespace Game
