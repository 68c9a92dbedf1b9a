#include "velmora/ecs/system.h"
#include "velmora/error_guard.h"

namespace Velmora {

void CompoundSystem::Add(std::shared_ptr<ISystem> system) {
    ISystem& added = *system;
    _systems.push_back(std::move(system));
    if (_isRunning) added.Startup();
}

void CompoundSystem::Add(std::function<void()> execute) {
    struct Rule : ISystem {
        std::function<void()> execute;
        void Execute() override { execute(); }
    };
    auto rule = std::make_shared<Rule>();
    rule->execute = std::move(execute);
    Add(std::move(rule));
}

void CompoundSystem::Startup() {
    for (size_t i = 0; i < _systems.size(); ++i) _systems[i]->Startup();
    _isRunning = true;
}

void CompoundSystem::Execute() {
    for (size_t i = 0; i < _systems.size(); ++i) _systems[i]->Execute();
}

void CompoundSystem::Cleanup() {
    for (size_t i = _systems.size(); i-- > 0;) _systems[i]->Cleanup();
    _isRunning = false;
}

void ProxySystem::SetSystem(std::shared_ptr<ISystem> system) {
    if (_isRunning) Call(&ISystem::Cleanup);
    _system = std::move(system);
    if (_isRunning) Call(&ISystem::Startup);
}

void ProxySystem::Startup() {
    _isRunning = true;
    Call(&ISystem::Startup);
}

void ProxySystem::Execute() { Call(&ISystem::Execute); }

void ProxySystem::Cleanup() {
    Call(&ISystem::Cleanup);
    _isRunning = false;
}

void ProxySystem::Call(void (ISystem::*step)()) {
    const auto system = _system;  // it may take another's place, or lose its own, while it runs
    if (system) (system.get()->*step)();
}

void SafeProxySystem::Call(void (ISystem::*step)()) {
    Guard(_logger, [&] { ProxySystem::Call(step); });
}

}  // namespace Velmora
