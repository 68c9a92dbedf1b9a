#pragma once
#include <optional>
#include "zorva_core/rules/rule.h"

namespace Zorva {

class Arena;
class ZorvaWorld;

/// Runs the rules of the field in which the player is. They are made anew whenever he comes to another one, so what a rule itself
/// remembers lasts for one visit. Whoever leaves a place of the map leaves its disposable fields for good.
class FieldManageSystem : public ISystem {
public:
    /// Other rules are for tests.
    FieldManageSystem(ZorvaWorld& world, ZorvaEnviroment enviroment, std::span<const Rule<Arena>> rules);
    FieldManageSystem(ZorvaWorld& world, ZorvaEnviroment enviroment);

    void Startup() override;
    void Execute() override;
    void Cleanup() override;

private:
    void CleanPin();

    ZorvaWorld& _world;
    const ZorvaEnviroment _enviroment;
    const std::span<const Rule<Arena>> _rules;
    std::shared_ptr<Arena> _field;  // a journey may destroy it before its rules have cleaned up: they find it empty then
    std::optional<RuleSystem> _running;
    uint32_t _pinId = 0;
};

}  // namespace Zorva
