#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Game/app/reminders/plan.h"
#include "Game/start/app_test.h"
#include "platform/services/prefs.h"
#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/world/test_world.h"

namespace Game {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

struct RemindersTest : TestWorld {
    static constexpr uint32_t hour = 36000;  // in ticks

    RemindersTest() {
        refs.bank.Ensure(1).Set(BankInfo::ident, {"daily_gift"});
        refs.bank.Ensure(2).Set(BankInfo::ident, {"advertisment"}).Set(BankInfo::advertisment, {4 * hour});
        refs.glob.Set(GlobInfo::timeUnits, {10, 600, hour, 24 * hour});
        world.currentTick = {100 * 24 * hour};
    }
    /// Codes with their day and time, where today is day 0.
    std::string Plan(int hours, int minutes = 0) const {
        const int64_t now = 20'000 * 86400 + hours * 3600 + minutes * 60;
        std::string text;
        for (const auto& [code, timeLeft] : PlanNotifications(world, now, settings)) {
            const int64_t time = now + timeLeft;
            text += Format("{0}@{1}d{2}h{3} ", int(code), time / 86400 - 20'000, time / 3600 % 24, time / 60 % 60);
        }
        return text;
    }
    void PlanGiftIn(uint32_t ticks) { world.bank.Ensure(1).Set(Bank::dailyGiftCounter, {world.currentTick + ticks}); }

    TestFolder home;
    Platform::Prefs prefs{home.path / "prefs.json"};
    LocalSettings settings{prefs, 10};
};

TEST_F(RemindersTest, LetThePlayerSleep) {
    EXPECT_EQ(Plan(12), "2@3d12h0 9@5d12h0 ");
    EXPECT_EQ(Plan(20, 59), "2@3d20h59 9@5d20h59 ");
    EXPECT_EQ(Plan(22, 30), "2@4d10h30 9@6d10h30 ");
    EXPECT_EQ(Plan(3, 15), "2@3d10h15 9@5d10h15 ");
}

TEST_F(RemindersTest, TellWhatWaitsAndNotTooMuchOfIt) {
    PlanGiftIn(hour);
    EXPECT_EQ(Plan(12), "1@0d13h0 10@1d13h0 2@3d12h0 9@5d12h0 ");

    // Two hours apart is far enough, and less is not.
    world.tasks.Ensure(6).Set(Task::active, true);
    EXPECT_EQ(Plan(12), "1@0d13h0 5@0d15h0 10@1d13h0 2@3d12h0 9@5d12h0 ");
    PlanGiftIn(hour + 10);
    EXPECT_EQ(Plan(12), "1@0d13h0 10@1d13h0 2@3d12h0 9@5d12h0 ");
    world.bank[1].Destroy();
    world.tasks.Ensure(3).Set(Task::active, true);
    EXPECT_EQ(Plan(12), "4@0d15h0 2@3d12h0 9@5d12h0 ");

    // A new player is called back at four, unless something else calls before.
    world.tasks[3].Destroy();
    world.tasks[6].Destroy();
    me.Set(User::auth, {{}, world.currentTick - 24 * hour});
    EXPECT_EQ(Plan(12), "7@0d16h0 2@3d12h0 9@5d12h0 ");
    EXPECT_EQ(Plan(16, 1), "2@3d16h1 9@5d16h1 ");
    PlanGiftIn(hour);
    EXPECT_EQ(Plan(12), "1@0d13h0 10@1d13h0 2@3d12h0 9@5d12h0 ");
    me.Remove(User::auth);
    world.bank[1].Destroy();

    // Videos, if there are any again by seven.
    world.bank.Ensure(2).Set(Bank::advertisment, {world.currentTick, 0});
    EXPECT_EQ(Plan(15), "8@0d19h0 2@3d15h0 9@5d15h0 ");
    EXPECT_EQ(Plan(15, 1), "2@3d15h1 9@5d15h1 ");
    world.bank[2].Edit(Bank::advertisment)->count = 1;
    EXPECT_EQ(Plan(18), "8@0d19h0 2@3d18h0 9@5d18h0 ");

    // Who hears of the end of a tension needs no task.
    world.tasks.Ensure(2).Set(Task::active, true);
    world.pins.Ensure(1).Set(Pin::tension, {2}).Set(Pin::tensionDecrease, {world.currentTick + hour});
    world.pins.Ensure(2).Set(Pin::tension, {0}).Set(Pin::tensionDecrease, {world.currentTick + 5 * hour});
    EXPECT_EQ(Plan(10), "3@0d11h0 8@0d19h0 2@3d10h0 9@5d10h0 ");

    settings.isRewardNotificationsEnabled = false;
    settings.isTensionNotificationsEnabled = false;
    settings.isOtherNotificationsEnabled = false;
    EXPECT_EQ(Plan(10), "2@3d10h0 9@5d10h0 ");
}

TEST_F(AppTest, RemindersAreSaidInThePlayersLanguageAndBringHimBack) {
    auto& reminders = flow.pushNotifications;
    auto& phone = app.phone.notifications;
    reminders.ScheduleLocalNotifications();
    EXPECT_THAT(phone.calls,
                Contains(AllOf(StartsWith("Schedule 9 in "), HasSubstr("s: " + std::string(Tr("ui.notification.head.reward").text)))));
    EXPECT_THAT(phone.calls, Not(Contains(HasSubstr("ui.notification"))));

    phone.opened = int(NotificationCode::Day5);
    reminders.SetNotificationLaunchId();
    EXPECT_TRUE(std::exchange(flow.intent.getDay5Reward, false));
    reminders.SetNotificationLaunchId();  // once for each launch
    EXPECT_FALSE(flow.intent.getDay5Reward);
    EXPECT_EQ(reminders.lastClickedNotificationId(), 9);

    phone.mood = DesktopService::Mood::Broken;
    reminders.ScheduleLocalNotifications();  // the app pauses all the same
}

}  // namespace
}  // namespace Game
