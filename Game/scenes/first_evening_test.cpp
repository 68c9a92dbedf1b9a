#include "Game/Popups/tops/weeks.h"
#include "Game/scenes/first_steps_test.h"
#include "Game/scenes/test_player/test_player.h"
#include "platform/services/test_http_server.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

/// The whole story is played by `./run story`, without sanitizers.
TEST_F(FirstStepsTest, LeadThroughTheFirstEveningByWhatTheScreenShows) {
    const auto frame = [this] {
        clock.ms += 50;
        device->stage.Frame(0.05);
    };
    device->stage.isPainted = false;
    TestPlayer player(device->app, device->stage, frame, 0.05);
    std::string did;
    for (int i = 0; i < 3000 && player.idle() < 150 && !world().tasks[3].Has(Task::completed); ++i) {
        const std::string next = player.Act();
        if (!did.ends_with(next + "\n")) did += next + "\n";
    }
    ASSERT_TRUE(world().tasks[3].Has(Task::completed)) << did << device->app.screen() << "\n" << device->stage.Print();
    for (const TutorType tutor : {TutorType::TakeAllTutor, TutorType::CollectTutor, TutorType::BatTutor, TutorType::PistolTutor,
                                  TutorType::Task2Tutor, TutorType::RidePassTutor, TutorType::Stealth})
        EXPECT_TRUE(device->app.flow.tutorFlags.IsShowed(tutor)) << int(tutor);
    EXPECT_EQ(player.deaths(), 0);
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

/// Later, downtown, with a server that has opened a contest. The club's door is the way there.
TEST_F(FirstStepsTest, LeadToTheFirstContest) {
    constexpr uint32_t contest = 4, first = 3, guide = 74;
    TestHttpServer boards([](const TestHttpServer::Question&) { return TestHttpServer::Answer{.body = "{}"}; });
    LeaderboardWeeks::service = boards.url;
    auto& known = server.world;
    known.me().Set(User::created, true).Edit(User::growth)->level = 10;
    known.tasks.Ensure(first).Ensure(Task::completed);
    known.leaderboards.Ensure(contest).Ensure(Leaderboard::available);
    const uint32_t downtown = refs.pins.FindByName("downtown").Id();
    MapExtensions::SwitchLocation(known, downtown, 0);

    isServerThere = true;
    Start(true);
    ASSERT_TRUE(Tap("accept_and_play_button"));
    for (auto& task : world().refs.tasks)
        if (task.Id() != first && task.Id() != guide) task.Destroy();
    for (const char* answer : {"Confirm/yes", "Patchnotes/close", "entries/start"}) ASSERT_TRUE(Tap(answer)) << answer;
    TestPlayer player(device->app, device->stage, [&] {
        Frame();
        boards.Frame();
        usleep(50);  // its answers travel in real time
    });
    std::string did;
    const auto isDoorMarked = [&] {
        auto& street = world().locations[EntryAt(world().pins[downtown][Pin::stage].fields, 0)];
        return street && Arena::Of(street).FindByName("strip").Has(Field::taskTarget);
    };
    bool wasDoorMarked = false;
    const auto hasLearned = [&] { return device->app.flow.tutorFlags.IsShowed(TutorType::LeaderboardTutor); };
    for (int i = 0; i < 300 && !hasLearned(); ++i) {
        wasDoorMarked |= isDoorMarked();
        const std::string next = player.Act();
        if (!did.ends_with(next + "\n")) did += next + "\n";
    }
    LeaderboardWeeks::service.clear();
    EXPECT_TRUE(hasLearned()) << did << device->stage.Print();
    EXPECT_TRUE(wasDoorMarked);
    EXPECT_FALSE(isDoorMarked()) << "he has been there";
    EXPECT_TRUE(Await([&] { return world().leaderboards[contest][Leaderboard::status].val == LeaderboardStatus::Running; }));
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace Game
