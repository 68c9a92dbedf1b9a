#include "zorva_core/rules/story/bench_goals.h"
#include "zorva_core/rules/story/talks.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {

Routine CompleteBench(Goal& goal, std::string_view benchName, bool hasMarkerOnComputer) {
    constexpr uint8_t BenchBought = 5, BenchCompleted = 10;
    co_await goal.Visit(home);
    const Thing computer = goal.Find("computer");
    const auto& bench = FindBench(goal, benchName);
    const uint32_t benchId = bench.Id();
    if (!goal.Passed(BenchBought)) {
        if (hasMarkerOnComputer) computer.Mark();
        co_await Until([&] { return goal.world.market[benchId].Has(Market::built); });
        if (hasMarkerOnComputer) computer.Mark(false);
        goal.Pass(BenchBought);
    }
    if (!goal.Passed(BenchCompleted)) {
        const Thing site = FindBenchOfType(goal, goal.world.refs.benches[benchId]);
        if (benchName != "home_capsule_1") site.Mark();
        co_await Until([&] { return goal.world.market[benchId].Has(Market::completed); });
        site.Mark(false);
        goal.Pass(BenchCompleted);
    }
}

extern const GoalRows benchGoals = {
    {.kind = GoalKind::TaskUtilize1_Step1, .play = [](Goal& goal) { return CompleteBench(goal, "home_recycler"); }},
    {.kind = GoalKind::TaskCharge1_Step2, .play = [](Goal& goal) { return CompleteBench(goal, "home_charger_1"); }},
};

}  // namespace Zorva
