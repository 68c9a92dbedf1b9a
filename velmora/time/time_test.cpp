#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <string>
#include <thread>

#include "velmora/errors.h"
#include "velmora/time/async_delay_system.h"
#include "velmora/time/schedule_system.h"
#include "velmora/time/timer_engine.h"

using namespace Velmora;

namespace {

struct Clock : ITimer, IHardwareTimer {
    int64_t ms = 1'700'000'000'000;
    double seconds = 5;
    int64_t realtimeMs() const override { return ms; }
    double realtimeSinceStartup() const override { return seconds; }
};

struct Delays : testing::Test {
    Clock clock;
    AsyncDelaySystem delays{clock};
    std::string calls;
    std::string Take() { return std::exchange(calls, ""); }
    std::string Step(int64_t ms) {
        clock.ms += ms;
        delays.Execute();
        return Take();
    }
};

Async<> Note(Async<> wait, std::string name, std::string& calls) {
    co_await wait;
    calls += name;
}

Async<> Repeat(AsyncDelaySystem& delays, int times, std::string& calls) {
    for (int i = 0; i < times; ++i) {
        co_await delays.DelayMs(0);
        calls += "0";
    }
}

}  // namespace

TEST_F(Delays, CompleteInOrderOfTheirTime) {
    Note(delays.DelayMs(100), "100 ", calls);
    Note(delays.DelaySeconds(0.0505), "51 ", calls);
    Note(delays.DelayMs(-5), "-5 ", calls);
    Note(delays.DelayMs(std::numeric_limits<int64_t>::max()), "never", calls);
    Note(delays.nextTick(), "tick ", calls);
    Note(delays.nextTick(), "tick ", calls);
    EXPECT_EQ(Take(), "");
    EXPECT_EQ(Step(0), "tick tick -5 ");
    EXPECT_EQ(Step(50), "");
    EXPECT_EQ(Step(50), "51 100 ");
    EXPECT_THROW(delays.DelaySeconds(std::nan("")), ArgumentError);
    EXPECT_THROW(delays.DelaySeconds(1e12), OverflowError);
}

TEST_F(Delays, MayBeAskedForByThoseWhoGoOn) {
    Repeat(delays, 3, calls);
    Note(delays.DelayMs(10), "a", calls);
    Note(delays.DelayMs(20), "b", calls);
    EXPECT_EQ(Step(30), "0ab");
    EXPECT_EQ(Step(0), "0");
    EXPECT_EQ(Step(0), "0");
    EXPECT_EQ(Step(0), "");
}

TEST(ScheduleSystem, RunsWhatWasQueuedBeforeTheFrame) {
    ScheduleSystem schedule;
    std::string calls;
    const auto tick = schedule.tickSignal().Bind([&] { calls += "tick "; });
    schedule.ScheduleNextTick([&] {
        calls += "a";
        schedule.ScheduleNextTick([&] { calls += "c"; });
        std::thread([&] { schedule.ScheduleNextTick([&] { calls += "d"; }); }).join();  // must not wait for the frame to end
    });
    schedule.ScheduleNextTick([&] { calls += "b"; });
    schedule.Execute();
    EXPECT_EQ(std::exchange(calls, ""), "tick abc");
    schedule.Execute();
    EXPECT_EQ(std::exchange(calls, ""), "tick d");

    schedule.ScheduleNextTick([] { throw FormatError("no"); });
    schedule.ScheduleNextTick([&] { calls += "e"; });
    EXPECT_THROW(schedule.Execute(), FormatError);
    schedule.ScheduleNextTick([&] { calls += "f"; });
    schedule.Execute();
    EXPECT_EQ(calls, "tick tick ef");
}

TEST(TimerEngine, CarriesTheServersTimeOn) {
    Clock clock;
    QXTimerEngine engine(clock);
    engine.Tick();
    EXPECT_EQ(engine.deltaTime(), 0);
    EXPECT_GT(engine.now(), 1.6e9);
    engine.SyncTime(1000);
    std::string calls;
    EXPECT_EQ(engine.AddCallback(1002, [&] { calls += "2"; }), 1);
    EXPECT_EQ(engine.AddCallback(1001.5,
                                 [&] {
                                     calls += "1";
                                     engine.AddCallback(1000, [&] { calls += "0"; });
                                 }),
              2);
    EXPECT_EQ(engine.AddCallback(1001, [&] { calls += "x"; }), 3);
    EXPECT_TRUE(engine.RemoveCallback(3));
    EXPECT_FALSE(engine.RemoveCallback(3));
    clock.seconds = 6.5;
    engine.Tick();
    EXPECT_EQ(engine.now(), 1001.5);
    EXPECT_EQ(engine.deltaTime(), 1.5);
    EXPECT_EQ(calls, "10");
}
