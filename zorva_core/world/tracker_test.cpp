#include "zorva_core/world/tracker.h"
#include "zorva_core/spaces/track.h"
#include "zorva_core/world/test_world.h"

namespace Zorva {
namespace {

using TrackerTest = TestWorld;

TEST_F(TrackerTest, ReportHoldsWhatWasSaid) {
    Report(world, {.group = "reward", .action = "money", .earned = {.coins = 5}});
    Report(world, {.group = "ride", .action = "move", .label = "", .item = 7, .tier = 0, .value = 1.5});

    const auto& reward = world.tracks[1];
    EXPECT_EQ(reward[Track::action], (Track::Action{"reward", "money"}));
    EXPECT_EQ(reward[Track::price], (Track::Price{0, -5, 0}));
    EXPECT_FALSE(reward.Has(Track::label) || reward.Has(Track::item) || reward.Has(Track::tier) || reward.Has(Track::value));
    const auto& ride = world.tracks[2];
    EXPECT_TRUE(ride.Has(Track::label, Track::item, Track::tier, Track::value));
    EXPECT_FALSE(ride.Has(Track::price) || ride.Has(Track::target));
    EXPECT_EQ(ride[Track::item].val, 7);
}

}  // namespace
}  // namespace Zorva
