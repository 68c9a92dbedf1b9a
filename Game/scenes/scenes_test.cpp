#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <optional>

#include "Game/app/zorva_app.h"
#include "Game/scenes/loading_screen.h"
#include "Game/scenes/location_screen.h"
#include "platform/data_folder.h"
#include "velmora/test_ports.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

/// The whole app, offline, played by taps alone.
struct FirstStepsTest : testing::Test {
    struct Device {
        Device(const ZorvaApp::Options& options, ITimer& timer, IQXLogger& logger) : app(stage, options, timer, logger) {}
        Stage stage;
        ZorvaApp app;
    };
    FirstStepsTest() { Start(); }

    void Start() {
        device.reset();
        device.emplace(ZorvaApp::Options{.data = DATA_FOLDER, .home = home.path}, clock, log);
    }
    void Frame() {
        clock.ms += 20;
        device->stage.Frame(0.02);
    }
    /// False if it takes longer than a player would wait.
    template <class F>
    bool Await(F isSo) {
        for (int frame = 0; frame < 3000; ++frame, Frame())
            if (isSo()) return true;
        return false;
    }
    bool AwaitScreen(std::string_view name) {
        const bool isThere = Await([&] { return device->app.screen() == name; });
        for (int frame = 0; frame < 30; ++frame) Frame();
        if (const char* folder = std::getenv("PICTURES")) device->stage.Save(std::string(folder) + "/" + std::to_string(++pictures) + ".png");
        return isThere;
    }
    bool Tap(std::string_view path) {
        if (!Await([&] { return device->stage.Reachable(path).has_value(); })) return false;
        device->stage.Tap(path);
        return true;
    }
    ZorvaWorld& world() { return const_cast<ZorvaWorld&>(device->app.core.world()); }

    TestLog log;
    TestClock clock;
    TestFolder home;
    std::optional<Device> device;
    int pictures = 0;
};

TEST_F(FirstStepsTest, LeadFromTheFirstPictureHome) {
    ASSERT_TRUE(AwaitScreen("start"));
    ASSERT_TRUE(Tap("accept_and_play_button"));
    ASSERT_TRUE(Await([&] { return device->app.core.sessionStatus() == SessionStatus::Online; }));
    world().me().Set(User::timeline, {TimelineId::Intro});
    ASSERT_TRUE(AwaitScreen("Timeline")) << device->app.screen();
    ASSERT_TRUE(Tap("skip"));
    ASSERT_TRUE(AwaitScreen("Creation"));
    ASSERT_TRUE(Tap("ready"));
    ASSERT_TRUE(Tap("Rename/name"));
    while (!device->stage.Text("Rename/name").empty()) device->stage.Key({Stroke::Erase}), Frame();
    device->stage.Type("Ada\n");
    ASSERT_TRUE(AwaitScreen("loading"));
    EXPECT_TRUE(device->stage.Sees("tip"));
    ASSERT_TRUE(AwaitScreen("Arena"));
    EXPECT_EQ(world().me()[User::name].nick, "Ada");

    Start();
    ASSERT_TRUE(Tap("Patchnotes/close"));
    ASSERT_TRUE(AwaitScreen("Menu"));
    EXPECT_EQ(device->app.screens.sound.currentMusicName(), "music_main_1");
    ASSERT_TRUE(Tap("start"));
    ASSERT_TRUE(AwaitScreen("Arena"));
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace Game
