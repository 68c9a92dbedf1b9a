#include "Game/app/ads_manager.h"

#include "Game/app/account/account_test.h"

namespace Game {
namespace {

using testing::Contains;
using testing::Not;

using AdsTest = AccountTest;

TEST_F(AdsTest, AVideoStartsWhenTheServerKnowsAndAlwaysEnds) {
    AccountApp app(*this);
    EXPECT_FALSE(app.ads.CanShow());
    app.Start();
    ASSERT_TRUE(app.AwaitOnline());
    EXPECT_TRUE(app.ads.CanShow());
    const auto isShown = Contains(std::string("Show Android_Shower"));

    std::optional<bool> isEarned;
    app.isServerThere = false;
    AccountApp::Hear(app.ads.Show(AdName::Shower), isEarned);
    EXPECT_FALSE(app.Wait(app.ads.Show(AdName::Repair)));  // one at a time
    for (int frame = 0; frame < 50; ++frame) app.Frame();
    EXPECT_THAT(app.video.calls, Not(isShown));
    app.isServerThere = true;
    ASSERT_TRUE(app.Await([&] { return isEarned.has_value(); }));
    EXPECT_TRUE(*isEarned);
    EXPECT_THAT(app.video.calls, isShown);
    EXPECT_THAT(server.commands, Contains("hold"));

    using enum Platform::DesktopService::Mood;
    for (const auto mood : {No, Broken}) {
        app.video.mood = mood;
        EXPECT_FALSE(app.Wait(app.ads.Show(AdName::Shower)));
        EXPECT_FALSE(app.ads.isAdInProgress());
    }

    // A video that never tells of its end.
    app.video.mood = Absent;
    app.video.calls.clear();
    isEarned.reset();
    AccountApp::Hear(app.ads.Show(AdName::Shower), isEarned);
    ASSERT_TRUE(app.Await([&] { return !app.video.calls.empty(); }));
    clock.ms += 300'000;
    app.Frame();
    EXPECT_EQ(isEarned, false);
    EXPECT_FALSE(app.ads.isAdInProgress());

    // A session that is lost before the video begins.
    app.video.mood = Yes;
    ASSERT_TRUE(app.AwaitOnline());
    app.isServerThere = false;
    EXPECT_FALSE(app.Wait(app.ads.Show(AdName::Shower)));
    EXPECT_FALSE(app.ads.isAdInProgress());
}

}  // namespace
}  // namespace Game
