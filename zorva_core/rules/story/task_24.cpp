#include "zorva_core/rules/story/talks.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/market.h"

/// The second car.
namespace Zorva {
namespace {

Routine CompleteCar(Goal& goal) {
    enum : uint8_t { CarCompleted = 10 };
    co_await goal.Arrival(goal.FindPlace("tess"));
    if (goal.Passed(CarCompleted)) co_return;
    const auto& bench = FindBench(goal, "car_2");
    const uint32_t benchId = bench.Id();
    const Thing car = FindBenchOfType(goal, bench);
    car.Mark();
    co_await Until([&] { return goal.world.market[benchId].Has(Market::completed); });
    car.Mark(false);
    co_await goal.Hear("task24.1");
    goal.Pass(CarCompleted);
}

}  // namespace

extern const GoalRows task24 = {{.kind = GoalKind::Task24_Step1, .play = CompleteCar}};

}  // namespace Zorva
