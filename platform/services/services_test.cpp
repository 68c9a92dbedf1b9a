#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>
#include <fstream>

#include "platform/services/clock.h"
#include "platform/services/desktop_phone.h"
#include "platform/services/prefs.h"
#include "velmora/errors.h"
#include "velmora/time/utc_timer.h"

namespace Platform {
namespace {

using testing::ElementsAre;

TEST(Prefs, SurviveARestartAndABrokenFile) {
    const std::filesystem::path file = std::filesystem::path(testing::TempDir()) / "prefs_test.json";
    std::filesystem::remove(file);
    {
        Prefs prefs(file);
        EXPECT_EQ(prefs.GetFloat("sounds_volume", -1), -1);
        prefs.SetInt("FPS", true);
        prefs.SetInt("roomId", -1);
        prefs.SetFloat("sounds_volume", 0.73621f);
        prefs.SetString("device_token", "\"a\"\n");
        prefs.Delete("roomId");
    }
    for (int start = 0; start < 3; ++start) {  // and does not wear off
        Prefs prefs(file);
        EXPECT_EQ(prefs.GetInt("FPS"), 1);
        EXPECT_FALSE(prefs.Has("roomId"));
        EXPECT_NEAR(prefs.GetFloat("sounds_volume"), 0.73621f, 1e-6);
        EXPECT_EQ(prefs.GetString("device_token"), "\"a\"\n");
        EXPECT_EQ(prefs.GetInt("device_token", 7), 7);
        prefs.SetInt("starts", start);
    }
    std::ofstream(file) << "{\"FPS\":";
    EXPECT_EQ(Prefs(file).GetInt("FPS", 5), 5);
    Prefs(file).SetInt("FPS", 2);
    EXPECT_EQ(Prefs(file).GetInt("FPS"), 2);
    std::filesystem::remove(file);
    Prefs("/nowhere/at/all").SetInt("FPS", 2);  // the game goes on

    // What could not be written is written the next time.
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "prefs_test";
    std::filesystem::remove_all(folder);
    Prefs prefs(folder / "prefs.json");
    prefs.SetInt("FPS", 2);
    prefs.Save();
    std::filesystem::create_directory(folder);
    prefs.Save();
    EXPECT_EQ(Prefs(folder / "prefs.json").GetInt("FPS"), 2);
    std::filesystem::remove_all(folder);
}

Velmora::Async<> Note(Velmora::Async<bool> answer, std::string& told) {
    try {
        told = co_await answer ? "yes" : "no";
    } catch (const Velmora::InvalidOperationError&) {
        told = "error";
    }
}

TEST(DesktopPhone, AnswersInTheNextFrameAsItsMoodIs) {
    using Mood = DesktopService::Mood;
    const std::pair<Mood, const char*> moods[] = {{Mood::Yes, "yes"}, {Mood::No, "no"}, {Mood::Broken, "error"}, {Mood::Absent, ""}};
    for (const auto& [mood, expected] : moods) {
        DesktopAds ads;
        ads.mood = mood;
        std::string told;
        Note(ads.Show("Android_Shower"), told);
        EXPECT_EQ(told, "");
        Velmora::ResumeAsync();
        EXPECT_EQ(told, expected);
        EXPECT_THAT(ads.calls, ElementsAre("Show Android_Shower"));
    }
    DesktopAnalytics analytics;
    const IAnalytics::Value values[] = {{"action", "start"}, {"level", int64_t{3}}};
    analytics.Send("task", values);
    DesktopClipboard clipboard;
    clipboard.Set("secret");
    EXPECT_EQ(clipboard.text, "secret");
    EXPECT_THAT(clipboard.calls, ElementsAre("Set 6 bytes"));
    EXPECT_THAT(analytics.calls, ElementsAre("task action=start level=3"));
}

TEST(Clock, StartsWithTheDevicesTimeAndGoesOnByItself) {
    const Clock clock;
    EXPECT_LT(std::abs(clock.realtimeMs() - Velmora::QXUtcTimer().realtimeMs()), 1000);
    const double before = clock.realtimeSinceStartup();
    EXPECT_GE(before, 0);
    EXPECT_GT(clock.realtimeSinceStartup(), before);
}

}  // namespace
}  // namespace Platform
