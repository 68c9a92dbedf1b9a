#include "zorva_core/rules/rule.h"

namespace Zorva {

void RuleSystem::Startup() {
    std::erase_if(_parts, [&](const Part& part) { return !_guard.Run(part.name, [&] { part.system->Startup(); }); });
}

void RuleSystem::Execute() {
    for (const Part& part : _parts) _guard.Run(part.name, [&] { part.system->Execute(); });
}

void RuleSystem::Cleanup() {
    for (size_t i = _parts.size(); i-- > 0;) _guard.Run(_parts[i].name, [&] { _parts[i].system->Cleanup(); });
}

}  // namespace Zorva
