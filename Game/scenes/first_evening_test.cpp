#include "Game/scenes/first_steps_test.h"
#include "Game/scenes/test_player.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

/// The whole story is played by `playthrough`, which needs no sanitizers.
TEST_F(FirstStepsTest, LeadThroughTheFirstEveningByWhatTheScreenShows) {
    TestPlayer player(device->app, device->stage, [this] { Frame(); });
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

}  // namespace
}  // namespace Game
