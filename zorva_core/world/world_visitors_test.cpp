#include "zorva_core/world/world_visitors.h"
#include "zorva_core/rules/rules_test.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/perk.h"

namespace Zorva {
namespace {

/// A snapshot is often older than the client's last tick, so ticks come a second time.
TEST_F(RulesTest, ChangesAfterAResetAreSentThoughTheirTickCameBefore) {
    const auto change = [&](int32_t creds) {
        world.currentTick = {1005};
        me.Set(User::money, {.creds = creds});
        world.perks.Ensure(7).Set(Perk::level, {2});
        SkarnWriteStream out;
        ZorvaWorldVisitors::WriteTo(world, out);
        return out.ToArray();
    };
    const auto sent = change(100);
    EXPECT_FALSE(sent.empty());

    world.currentTick = {1000};
    ZorvaWorldVisitors::Reset(world);
    EXPECT_EQ(change(100), sent);
}

TEST_F(RulesTest, WhatHappenedBeforeAResetIsNoNewsAfterIt) {
    world.currentTick = {1005};
    world.events.Create();
    world.currentTick = {1000};
    ZorvaWorldVisitors::Reset(world);
    EXPECT_EQ(world.events.Count(), 0);
    EXPECT_FALSE(world.events.IsChanged());
}

/// As with a server that cannot get a session going: what each of them leaves must not add up.
TEST_F(RulesTest, SessionsMayBeginAtTheSameTickForEver) {
    const auto begin = [&] {
        ZorvaWorldVisitors::Reset(world);
        world.locations.Ensure(1).Set(Location::info, {ZorvaWorld::homeFieldInfoId}).Edit(Location::field);
    };
    for (size_t session = 0; session <= SpaceCore::maxLiveSpaces; ++session) ASSERT_NO_THROW(begin()) << session;
}

}  // namespace
}  // namespace Zorva
