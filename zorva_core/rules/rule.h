#pragma once
#include <concepts>
#include <functional>
#include <memory>
#include <span>
#include <string_view>
#include <vector>
#include "velmora/ecs/system.h"
#include "velmora/error_guard.h"
#include "zorva_core/rules/enviroment.h"

namespace Zorva {
using namespace Velmora;

enum RuleScope : bool { Everywhere, TestsOnly };

/// A row of a list of rules: its place in the list is its place in the tick. One without a maker is not there yet.
///
///     {"RideSystem", EachTick<EndRide>},                          a function, in every tick
///     {"MarketSystem", AtStart<GrowMarket>},                      a function, when the ticks start
///     {"QuestGoalTrackSystem", OnChange<&World::quests, Track>},  a function, when the ticks start and in each that changes the space
///     {"EnterCommandSystem", OnCommand<Input::enter, Enter>},     a function, when the player has given the command
///     {"MissionTimeoutSystem", Make<MissionTimeoutSystem>},       a system with more than one step
///     {"AdminAddXpCommandSystem", TestsOnly, OnCommand<…>},       never in production
template <class World>
struct Rule {
    /// Null when there is nothing to do in this world.
    using Maker = std::shared_ptr<ISystem> (*)(World&, ZorvaEnviroment);

    /// Asked once, when the list is made.
    using Condition = bool (*)(World&);

    constexpr Rule(std::string_view name, Maker make = nullptr, Condition isNeeded = nullptr)
        : name(name), make(make), isNeeded(isNeeded) {}
    constexpr Rule(std::string_view name, RuleScope scope, Maker make = nullptr) : name(name), make(make), scope(scope) {}

    std::string_view name;
    Maker make;
    Condition isNeeded = nullptr;
    RuleScope scope = Everywhere;
};

/// The rules of a list at work. One that fails is logged with its name, and the next one runs; one that cannot be made or started
/// is left out.
class RuleSystem : public ISystem {
public:
    template <class World>
    RuleSystem(std::type_identity_t<std::span<const Rule<World>>> rules, World& world, ZorvaEnviroment enviroment, IQXLogger& logger)
        : _guard(logger) {
        for (const auto& rule : rules) {
            if (!rule.make || (rule.scope == TestsOnly && enviroment == ZorvaEnviroment::Production)) continue;
            _guard.Run(rule.name, [&] {
                if (rule.isNeeded && !rule.isNeeded(world)) return;
                if (auto system = rule.make(world, enviroment)) _parts.push_back({rule.name, std::move(system)});
            });
        }
    }

    void Startup() override;
    void Execute() override;
    void Cleanup() override;

private:
    struct Part {
        std::string_view name;
        std::shared_ptr<ISystem> system;
    };
    std::vector<Part> _parts;
    ErrorGuard _guard;
};

// ---- Makers

/// A rule that is a function. Functions take the world, and the environment if they want to know it.
struct RuleFunction : ISystem {
    std::function<void()> startup, execute, cleanup;

    void Startup() override {
        if (startup) startup();
    }
    void Execute() override {
        if (execute) execute();
    }
    void Cleanup() override {
        if (cleanup) cleanup();
    }
    template <auto rule, class World>
    static std::function<void()> Bind(World& world, ZorvaEnviroment enviroment) {
        if constexpr (std::invocable<decltype(rule), World&, ZorvaEnviroment>)
            return [&world, enviroment] { rule(world, enviroment); };
        else
            return [&world] { rule(world); };
    }
};

template <auto rule, class World>
std::shared_ptr<ISystem> EachTick(World& world, ZorvaEnviroment enviroment) {
    auto system = std::make_shared<RuleFunction>();
    system->execute = RuleFunction::Bind<rule>(world, enviroment);
    return system;
}

template <auto rule, class World>
std::shared_ptr<ISystem> AtStart(World& world, ZorvaEnviroment enviroment) {
    auto system = std::make_shared<RuleFunction>();
    system->startup = RuleFunction::Bind<rule>(world, enviroment);
    return system;
}

template <auto space, auto rule, class World>
std::shared_ptr<ISystem> OnChange(World& world, ZorvaEnviroment enviroment) {
    auto system = std::make_shared<RuleFunction>();
    system->startup = RuleFunction::Bind<rule>(world, enviroment);
    system->execute = [&world, run = system->startup] {
        if ((world.*space).IsChanged()) run();
    };
    return system;
}

/// Commands without fields need not be taken.
template <auto rule, class World, class Command>
void CarryOut(World& world, const Command& command) {
    if constexpr (std::invocable<decltype(rule), World&, const Command&>)
        rule(world, command);
    else
        rule(world);
}

template <auto command, auto rule, class World>
std::shared_ptr<ISystem> OnCommand(World& world, ZorvaEnviroment) {
    auto system = std::make_shared<RuleFunction>();
    system->execute = [&world] {
        if (const auto* given = world.input().Get(command)) CarryOut<rule>(world, *given);
    };
    return system;
}

/// Other rules find it by its type in `world.systems`.
template <class System, class World>
std::shared_ptr<ISystem> Make(World& world, ZorvaEnviroment enviroment) {
    std::shared_ptr<System> system;
    if constexpr (std::constructible_from<System, World&, ZorvaEnviroment>)
        system = std::make_shared<System>(world, enviroment);
    else
        system = std::make_shared<System>(world);
    world.systems.Add(system);
    return system;
}

}  // namespace Zorva
