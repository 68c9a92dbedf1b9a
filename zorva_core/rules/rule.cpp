#include "zorva_core/rules/rule.h"

namespace Zorva {
namespace {

/// Stands in for a system that could not be started, until the next start: another session may bring it what it lacked.
struct Absent : ISystem {
    explicit Absent(std::shared_ptr<ISystem> system) : system(std::move(system)) {}
    const std::shared_ptr<ISystem> system;
};

}  // namespace

void RuleSystem::Startup() {
    for (Part& part : _parts) {
        if (const auto absent = std::dynamic_pointer_cast<Absent>(part.system)) part.system = absent->system;
        if (!_guard.Run(part.name, [&] { part.system->Startup(); })) part.system = std::make_shared<Absent>(part.system);
    }
}

void RuleSystem::Execute() {
    for (const Part& part : _parts) _guard.Run(part.name, [&] { part.system->Execute(); });
}

void RuleSystem::Cleanup() {
    for (size_t i = _parts.size(); i-- > 0;) _guard.Run(_parts[i].name, [&] { _parts[i].system->Cleanup(); });
}

}  // namespace Zorva
