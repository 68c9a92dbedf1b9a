#include "velmora/ecs/system.h"
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include "velmora/errors.h"
#include "velmora/test_ports.h"

namespace Velmora {
namespace {

using testing::ElementsAre;

using Steps = std::vector<std::string>;

struct Recorder : ISystem {
    Recorder(std::string name, Steps& steps) : name(std::move(name)), steps(steps) {}
    void Startup() override { steps.push_back(name + " starts"); }
    void Execute() override { steps.push_back(name + " runs"); }
    void Cleanup() override { steps.push_back(name + " ends"); }
    std::string name;
    Steps& steps;
};

TEST(CompoundSystem, RunsInOrderAndTakesInLatecomers) {
    Steps steps;
    CompoundSystem systems;
    systems.Add(std::make_shared<Recorder>("a", steps));
    systems.Add([&] {
        if (steps.back() == "a runs") systems.Add(std::make_shared<Recorder>("b", steps));
    });
    systems.Startup();
    systems.Execute();
    systems.Cleanup();
    EXPECT_THAT(steps, ElementsAre("a starts", "a runs", "b starts", "b runs", "b ends", "a ends"));
}

TEST(ProxySystem, StartsAndEndsWhatTakesItsPlaceWhileItRuns) {
    Steps steps;
    ProxySystem proxy;
    proxy.SetSystem(std::make_shared<Recorder>("a", steps));
    proxy.Startup();
    proxy.SetSystem(std::make_shared<Recorder>("b", steps));
    proxy.Execute();
    proxy.SetSystem(nullptr);
    proxy.Execute();
    proxy.Cleanup();
    proxy.SetSystem(std::make_shared<Recorder>("c", steps));
    EXPECT_THAT(steps, ElementsAre("a starts", "a ends", "b starts", "b runs", "b ends"));
}

/// A scene that ends itself from within its own step.
TEST(ProxySystem, OutlivesASystemThatLeavesItsPlace) {
    struct Leaver : ISystem {
        ProxySystem* proxy;
        std::string kept = "a text long enough to lie on the heap";
        void Execute() override {
            proxy->SetSystem(nullptr);
            EXPECT_EQ(kept.size(), 37u);
        }
    };
    ProxySystem proxy;
    auto leaver = std::make_shared<Leaver>();
    leaver->proxy = &proxy;
    proxy.SetSystem(std::move(leaver));
    proxy.Execute();
}

TEST(SafeProxySystem, LogsEveryErrorAndGoesOn) {
    TestLog logger;
    CompoundSystem failing;
    failing.Add([] { throw InvalidOperationError("no such place"); });
    SafeProxySystem proxy(logger);
    proxy.SetSystem(std::make_shared<CompoundSystem>(failing));
    proxy.Execute();
    proxy.Execute();
    EXPECT_THAT(logger.errors, ElementsAre(testing::HasSubstr("no such place"), testing::HasSubstr("no such place")));
}

}  // namespace
}  // namespace Velmora
