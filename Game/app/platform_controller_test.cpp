#include "Game/app/platform_controller.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Game/app/account/account_test.h"
#include "Game/app/android/android_controller.h"
#include "Game/app/vibrator.h"
#include "platform/services/desktop_phone.h"
#include "platform/services/prefs.h"
#include "velmora/test_ports.h"

namespace Game {
namespace {

using namespace Velmora;
using testing::ElementsAre;
using testing::IsEmpty;
using enum Platform::DesktopService::Mood;

struct PhoneTest : testing::Test {
    void Load() {
        phone.signIn.calls.clear();
        AndroidController controller(phone, plugin, prefs, "1.4.2.rc3", "https://accounts.example");
        controller.Load();
        for (int frame = 0; frame < 5; ++frame) ResumeAsync();
        isSignedIn = controller.isSignedIn();
    }
    std::string Marks() const {
        return std::to_string(prefs.GetInt("platform_logged_in")) + std::to_string(prefs.GetInt("platform_login_rejected"));
    }

    TestFolder home;
    Platform::Prefs prefs{home.path / "prefs.json"};
    Platform::DesktopPhone phone;
    Platform::DesktopAndroidPlugin plugin;
    bool isSignedIn = false;
};

/// What one start learns about the player's wish decides whether the next one asks him.
TEST_F(PhoneTest, SignsInAsThePlayerWishes) {
    const struct {
        Platform::DesktopService::Mood mood;
        const char *before, *after;
        bool isAsked;
    } starts[] = {{Yes, "00", "10", true},  {Broken, "10", "00", true}, {No, "00", "01", true},
                  {Yes, "01", "01", false}, {Yes, "11", "10", true},    {Absent, "10", "10", true}};
    for (const auto& [mood, before, after, isAsked] : starts) {
        SCOPED_TRACE(std::string(before) + " " + std::to_string(int(mood)));
        prefs.SetInt("platform_logged_in", before[0] - '0');
        prefs.SetInt("platform_login_rejected", before[1] - '0');
        phone.signIn.mood = mood;
        Load();
        EXPECT_EQ(Marks(), after);
        EXPECT_EQ(phone.signIn.calls.size(), isAsked);
        EXPECT_EQ(isSignedIn, isAsked && mood == Yes);  // a mark of an earlier run is not enough
    }
    prefs.SetInt("platform_logged_in", 0);
    prefs.SetInt("platform_login_rejected", 2);  // only 1 is a yes
    phone.signIn.mood = Yes;
    Load();
    EXPECT_TRUE(isSignedIn);
}

TEST_F(PhoneTest, AndroidIsCalledByTheNamesOfItsPlugIn) {
    plugin.results["HasPermission"] = false;
    Load();
    Load();  // asks for the permission once
    EXPECT_THAT(plugin.calls, ElementsAre("getSDKInt", "HasPermission android.permission.POST_NOTIFICATIONS",
                                          "RequestPermision android.permission.POST_NOTIFICATIONS 112 callback", "getSDKInt",
                                          "HasPermission android.permission.POST_NOTIFICATIONS"));
    plugin.calls.clear();

    AndroidController controller(phone, plugin, prefs, "1.4.2.rc3", "");
    EXPECT_EQ(controller.appVersion(), "1.4.2");
    EXPECT_EQ(controller.build(), 200100864);
    plugin.results["GetVersionCode"] = -1;
    EXPECT_EQ(controller.build(), 0);
    phone.device.memory = 2048;
    EXPECT_TRUE(controller.isLowEndDevice());
    phone.device.memory = 2100;
    EXPECT_FALSE(controller.isLowEndDevice());
    EXPECT_EQ(controller.DeviceToken().size(), 36);
    EXPECT_EQ(controller.DeviceToken(), controller.DeviceToken());
    plugin.calls.clear();

    LocalSettings settings(prefs, 10);
    Vibrator vibrator(controller, settings);
    vibrator.TryVibrate(Vibrator::Type::NewLevel);
    vibrator.TryVibrate(Vibrator::Type::WeaponBroken);
    settings.isVibrationOn = false;
    vibrator.TryVibrate(Vibrator::Type::NewLevel);
    AndroidInterface(plugin).ScheduleNotification(3, "channel", "title", "message", 60, "sound", "icon");
    EXPECT_THAT(plugin.calls, ElementsAre("Vibrate activity 150", "ScheduleNotification activity 3 channel title message sound icon 60"));

    phone.signIn.calls.clear();
    controller.Load();  // without an account service nobody is asked
    ResumeAsync();
    ResumeAsync();
    EXPECT_THAT(phone.signIn.calls, IsEmpty());
}

TEST_F(PhoneTest, AWeakPhoneIsWarnedOfUntilThePlayerWantsNoMoreOfIt) {
    AndroidController controller(phone, plugin, prefs, "1.4.2", "");
    TestPopups popups;
    controller.SetPopups(popups);
    phone.device.memory = 2048;
    for (const bool isEnough : {false, true}) {
        controller.TryShowBadDeviceWarning();
        EXPECT_EQ(popups.open, "device");
        popups.Answer(isEnough);
    }
    controller.TryShowBadDeviceWarning();
    EXPECT_EQ(popups.open, "");
}

}  // namespace
}  // namespace Game
