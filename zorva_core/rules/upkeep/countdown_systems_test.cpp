#include "zorva_core/rules/upkeep/countdown_systems.h"
#include "zorva_core/rules/rules_test.h"

namespace Zorva {
namespace {

struct CountdownTest : RulesTest {
    uint32_t period = 100;
    int fired = 0;
};

struct Expiry : ExpiringComponentSystem {
    Expiry(CountdownTest& test) : ExpiringComponentSystem(test.world), test(test) {}
    Edit<Expiring> GetExpiringComp() override { return world.me().Edit(User::missionExpiring); }
    bool IsActive() override { return isActive; }
    uint32_t GetTimeout() override { return test.period; }
    void OnExpired() override { ++test.fired; }
    /// How often it fires in so many ticks.
    int Run(uint32_t ticks) {
        test.fired = 0;
        for (; ticks > 0; --ticks, ++world.currentTick.value) Execute();
        return test.fired;
    }
    CountdownTest& test;
    bool isActive = true;
};

TEST_F(CountdownTest, OnlyActiveTimeCounts) {
    Expiry expiry(*this);
    const auto& countdown = world.me().Ensure(User::missionExpiring)[User::missionExpiring];
    EXPECT_EQ(expiry.Run(100), 0);
    EXPECT_EQ(expiry.Run(1), 1);
    EXPECT_EQ(expiry.Run(69), 0);
    expiry.isActive = false;
    EXPECT_EQ(expiry.Run(500), 0);
    EXPECT_EQ(countdown, (Expiring{Tick::Zero, 30}));
    expiry.isActive = true;
    EXPECT_EQ(expiry.Run(30), 0);
    EXPECT_EQ(expiry.Run(1), 1);

    world.me().Set(User::missionExpiring, {Tick::Zero, 3'000'000'000});  // below zero, as older saves have it
    EXPECT_EQ(expiry.Run(1), 0);
    EXPECT_EQ(countdown.left, 100u);
    period = 50;
    expiry.Startup();
    EXPECT_EQ(countdown.left, 50u);
}

struct Timeout : TimeoutComponentSystem<User::HackCarTimeout> {
    Timeout(CountdownTest& test) : TimeoutComponentSystem(test.world), test(test) {}
    Edit<User::HackCarTimeout> GetTimeoutComp() override { return world.me().Edit(User::hackCarTimeout); }
    bool IsRunning() override { return test.fired < 5; }
    uint32_t GetTimeout() override { return test.period; }
    void OnActionTick() override { ++test.fired; }
    CountdownTest& test;
};

TEST_F(CountdownTest, MissedPeriodsAreMadeUpFor) {
    const struct {
        uint32_t due, period;
        int fired;
        uint32_t next;
    } starts[] = {{0, 100, 0, 1100},   {1001, 100, 0, 1001}, {1000, 100, 1, 1100}, {750, 100, 3, 1050},
                  {100, 100, 5, 1100}, {750, 0, 0, 750},     {0, 0, 0, 0}};
    for (const auto& start : starts) {
        Timeout timeout(*this);
        world.currentTick = {1000};
        world.me().Set(User::hackCarTimeout, {{start.due}});
        period = start.period;
        fired = 0;
        timeout.Startup();
        EXPECT_EQ(fired, start.fired) << start.due;
        EXPECT_EQ(world.me()[User::hackCarTimeout].actionTick, Tick{start.next}) << start.due;
    }
}

TEST_F(CountdownTest, FiresOnceAPeriod) {
    Timeout timeout(*this);
    world.currentTick = {1000};
    timeout.Startup();
    for (; world.currentTick <= Tick{1250}; ++world.currentTick.value) timeout.Execute();
    EXPECT_EQ(fired, 2);
    period = 0;
    world.currentTick = world.me()[User::hackCarTimeout].actionTick;
    for (int i = 0; i < 3; ++i, ++world.currentTick.value) timeout.Execute();
    EXPECT_EQ(fired, 2) << "without a period it rests";
}

}  // namespace
}  // namespace Zorva
