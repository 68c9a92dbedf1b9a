#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Game/app/analytics/events_tracker.h"
#include "Game/app/analytics/milestone_trackers.h"
#include "platform/services/desktop_phone.h"
#include "platform/services/prefs.h"
#include "velmora/test_ports.h"

namespace Game {
namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using namespace Velmora;
using namespace Zorva;

struct AnalyticsTest : testing::Test {
    TestFolder home;
    TestLog log;
    Platform::Prefs prefs{home.path / "prefs.json"};
    LogEventsService service{log};
    FpsCounter fps{10};
    const TrackEnv env{.level = 7, .pin = "home", .loc = "office", .days = 1.5};
    std::vector<std::string> Take() { return std::exchange(log.all, {}); }
};

TEST_F(AnalyticsTest, EverythingIsPassedOn) {
    EventsTracker events(service, fps, prefs);
    Take();
    const std::string where = "loc = office, pin = home, level = 7, days = 1.500000, ab = 0";
    const std::vector<std::pair<TrackEvent, std::vector<std::string>>> cases{
        {{.group = "bank", .action = "buy", .label = "x", .target = 4, .value = Fixed(2), .coins = -50, .creds = 20},
         {"CurrencyAccrual with amount = 50, currencyName = coins, accrualType = 0",
          "CurrencyAccrual with amount = 20, currencyName = creds, accrualType = 1",
          "Custom event <b>bank</b> with action = buy, label = x, target = 4, coins = -50, creds = 20, value = 2.000000, " + where}},
        {{.group = "user", .action = "levelup"}, {"LevelUp with newLevel = 7", "Custom event <b>user</b> with action = levelup, " + where}},
        {{.group = "goal", .action = "done", .item = 2, .tier = 1},
         {"Custom event <b>goal</b> with action = done, item = 2, tier = 1, " + where, "Tutorial with step = 38"}},
        {{.group = "goal", .action = "done", .item = 6, .tier = 2},
         {"Custom event <b>goal</b> with action = done, item = 6, tier = 2, " + where, "Tutorial with step = 54",
          "Tutorial with step = -2"}},
        {{.group = "funnel", .action = "Connected", .item = 1},
         {"Custom event <b>funnel</b> with action = Connected, item = 1, " + where + ", min_fps = 0, avg_fps = 0, max_fps = 0",
          "Tutorial with step = 1", "Tutorial with step = -1"}},
        {{.group = "funnel", .action = "Task2_Zone2_Passed"},
         {"Custom event <b>funnel</b> with action = Task2_Zone2_Passed, " + where + ", min_fps = 0, avg_fps = 0, max_fps = 0",
          "Tutorial with step = 37"}},
    };
    for (const auto& [event, expected] : cases) {
        events.Track(event, env);
        std::vector<std::string> lines;
        for (const auto& line : expected) lines.push_back("Events: " + line);
        EXPECT_THAT(Take(), ElementsAreArray(lines));
    }
}

TEST_F(AnalyticsTest, AStartIsToldOnceAndOnlyUpwards) {
    for (int start = 0; start < 2; ++start) {
        EventsTracker events(service, fps, prefs);
        Take();
        for (const auto step : {ClientFunnelStep::AppStarted, ClientFunnelStep::AppLoaded, ClientFunnelStep::PlatformAsked})
            events.TrackFunnel(step);
        if (start == 0)
            EXPECT_THAT(Take(), ElementsAre("Events: Custom event <b>funnel</b> with action = Client_AppStarted, item = 1",
                                            "Events: Custom event <b>funnel</b> with action = Client_AppLoaded, item = 30"));
        else
            EXPECT_THAT(Take(), ElementsAre());
    }
}

TEST_F(AnalyticsTest, SomeHearOnlyOfMilestones) {
    Platform::DesktopAnalytics attribution, levels;
    Tracker tracker(log);
    tracker.AddClient(std::make_unique<AttributionTracker>(attribution));
    tracker.AddClient(std::make_unique<LevelUpTracker>(levels));
    tracker.AddClient(std::make_unique<EventsTracker>(service, fps, prefs));
    for (const TrackEvent& event : std::vector<TrackEvent>{{.group = "user", .action = "levelup", .tier = 8},
                                                           {.group = "funnel", .action = "Task1_Stage3_Door_Opened"},
                                                           {.group = "goal", .action = "done", .item = 3, .tier = 2},
                                                           {.group = "goal", .action = "done", .item = 3, .tier = 3},
                                                           {.group = "task", .action = "start", .item = 10}})
        tracker.Track(event, env);
    EXPECT_THAT(attribution.calls, ElementsAre("level_up value=7", "af_tutorial_start", "af_tutorial_complete", "achievement_unlock"));
    EXPECT_THAT(levels.calls, ElementsAre("level_up level=8"));
    Take();
    tracker.TrackLook({.gender = 1, .hair = 4});
    tracker.TrackBankOpen(BankOpenTrigger::Voucher);
    EXPECT_THAT(Take(), ElementsAre("Events: Custom event <b>look</b> with action = edit, gender = 1, hair = 4",
                                    "Events: Custom event <b>bank</b> with action = open, trigger = Voucher"));
}

}  // namespace
}  // namespace Game
