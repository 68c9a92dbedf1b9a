#include "zorva_core/rules/rule.h"
#include <gmock/gmock.h>
#include "velmora/errors.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/test_world.h"

namespace Zorva {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

std::vector<std::string> steps;

void Fail(ZorvaWorld& world) { throw InvalidOperationError(world.currentTick < Tick{3} ? "early" : "late"); }
void Count(ZorvaWorld&) { steps.push_back("count"); }
void Begin(ZorvaWorld&, ZorvaEnviroment enviroment) { steps.push_back("begin " + std::to_string(int(enviroment))); }
void Rename(ZorvaWorld&, const Input::Rename& command) { steps.push_back("rename " + command.newName); }
struct Guest : ISystem {
    explicit Guest(ZorvaWorld&) {}
    void Cleanup() override { steps.push_back("goodbye"); }
    std::string name = "guest";
};
void Greet(ZorvaWorld& world) {
    if (const auto guest = world.systems.Find<Guest>()) steps.push_back("hello " + guest->name);
}

constexpr Rule<ZorvaWorld> rules[] = {
    {"FailSystem", EachTick<Fail>},
    {"LaterSystem"},
    {"BeginSystem", AtStart<Begin>},
    {"GreetSystem", AtStart<Greet>},
    {"RenameCommandSystem", OnCommand<Input::rename, Rename>},
    {"AdminSystem", TestsOnly, EachTick<Count>},
    {"GuestSystem", Make<Guest>},
};

using RuleSystemTest = TestWorld;

TEST_F(RuleSystemTest, RunsTheListAndAFailingRuleHarmsNoOther) {
    const auto play = [&](ZorvaEnviroment enviroment) {
        steps.clear();
        RuleSystem system(rules, world, enviroment, log);
        system.Startup();
        for (world.currentTick = {1}; world.currentTick < Tick{5}; ++world.currentTick.value) {
            world.input().Set(Input::rename, {"Neo"});
            system.Execute();
            world.input().RemoveAllComponents();
            system.Execute();
        }
        system.Cleanup();
        return steps.size();
    };
    EXPECT_EQ(play(ZorvaEnviroment::Production), 2 + 4 + 1);
    EXPECT_FALSE(world.systems.Find<Guest>());
    EXPECT_THAT(steps, ElementsAre("begin 3", "hello guest", "rename Neo", "rename Neo", "rename Neo", "rename Neo", "goodbye"));
    EXPECT_THAT(log.errors, ElementsAre(AllOf(HasSubstr("FailSystem"), HasSubstr("early")), HasSubstr("late")));  // each text once
    EXPECT_EQ(play(ZorvaEnviroment::Staging), 2 + 4 + 8 + 1);
}

/// It finds what it needs in the second session.
struct Late : ISystem {
    explicit Late(ZorvaWorld& world) : world(world) {}
    void Startup() override {
        if (world.currentTick == Tick::Zero) throw InvalidOperationError("too early");
        steps.push_back("begin");
    }
    void Execute() override { steps.push_back("run"); }
    void Cleanup() override { steps.push_back("end"); }
    ZorvaWorld& world;
};
constexpr Rule<ZorvaWorld> lateRules[] = {{"LateSystem", Make<Late>}};

TEST_F(RuleSystemTest, ARuleThatCouldNotStartTriesAgainInTheNextSession) {
    steps.clear();
    RuleSystem system(lateRules, world, ZorvaEnviroment::Local, log);
    for (world.currentTick = Tick::Zero; world.currentTick < Tick{2}; ++world.currentTick.value) {
        system.Startup();
        system.Execute();
        system.Cleanup();
    }
    EXPECT_THAT(steps, ElementsAre("begin", "run", "end"));
    EXPECT_THAT(log.errors, ElementsAre(HasSubstr("too early")));
}

}  // namespace
}  // namespace Zorva
