#include "Game/start/app_intents.h"

#include "Game/app/account/account_test.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

/// The player comes back by the reminder after so long that his session has fallen, which nobody has noticed yet.
TEST_F(AccountTest, TheRewardOfTheFifthDayOutlivesADeadSession) {
    AccountApp app(*this);
    bool isWished = false;
    app.core.beforeSystemContainer().SetSystem(std::make_shared<Day5RewardSystem>(app.core, isWished));
    server.world.me().Ensure(Zorva::User::day5RewardAvailable);
    app.Start();
    ASSERT_TRUE(app.AwaitOnline());
    app.isServerThere = false;
    isWished = true;
    for (int frame = 0; frame < 20; ++frame) app.Frame();
    EXPECT_FALSE(app.core.world().me().Has(Zorva::User::day5RewardAvailable)) << "here it has come";
    clock.ms += 31'000;
    for (int frame = 0; frame < 3; ++frame) app.Frame();
    EXPECT_THAT(server.commands, testing::IsEmpty());
    EXPECT_TRUE(isWished);

    app.isServerThere = true;
    ASSERT_TRUE(app.Await([&] { return !isWished; }));
    EXPECT_THAT(server.commands, testing::Contains("takeDay5Reward"));
    EXPECT_FALSE(server.world.me().Has(Zorva::User::day5RewardAvailable));
}

}  // namespace
}  // namespace Game
