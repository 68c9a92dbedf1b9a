#include "zorva_core/world/track_system.h"
#include <gmock/gmock.h>
#include "zorva_core/rules/rules_test.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/track.h"

namespace Zorva {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Tracker : IZorvaTracker {
    std::vector<std::string> heard;
    void Track(const TrackEvent& track, const TrackEnv& env) override {
        if (track.action == "buy") throw InvalidOperationError("no network");
        heard.push_back(Format("{0} {1} for {2}: {3}; level {4} at {5} in {6}, day {7}", track.group, track.action, track.coins,
                               track.label.value_or("-"), env.level, env.pin, env.loc, env.days));
    }
};

using TrackSystemTest = RulesTest;

TEST_F(TrackSystemTest, EachRecordReachesTheTrackerOnceWhateverBecomesOfTheOthers) {
    refs.pins.Ensure(2).Set(PinInfo::ident, {"slum"});
    refs.fields.Ensure(7);
    world.pins.Ensure(2);
    world.locations.Ensure(3).Set(Location::info, {7});
    me.Set(User::location, {.pin = 2, .field = 3}).Set(User::growth, {.level = 4}).Set(User::auth, {.createdTick = {1000}});
    world.currentTick = {1000 + 432'000};

    Report(world, {.group = "bank", .action = "buy"});
    world.tracks.Create().Set(Track::tier, {1});
    Report(world, {.group = "quest", .action = "finish", .label = "first", .coins = -5});
    Tracker tracker;
    TrackSystem tracks(world, tracker, log);
    log.all.clear();
    tracks.Execute();
    tracks.Execute();
    EXPECT_THAT(tracker.heard, ElementsAre("quest finish for -5: first; level 4 at slum in ?, day 0.500000"));
    EXPECT_THAT(log.all, ElementsAre(HasSubstr("no network"), "Track without action"));
}

}  // namespace
}  // namespace Zorva
