#pragma once
#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>
#include "velmora/logger.h"

namespace Velmora {

/// A piece of periodic work. It implements the steps that it needs.
class ISystem {
public:
    virtual ~ISystem() = default;
    virtual void Startup() {}
    virtual void Execute() {}
    virtual void Cleanup() {}
};

/// The systems at work in a world, by their type: how one rule reaches another's.
///
///     if (const auto goals = world.systems.Find<TaskRoutineSystem>()) goals->DropAll();
class SystemDirectory {
public:
    /// In place of an earlier one of this type.
    template <class System>
    void Add(const std::shared_ptr<System>& system) {
        _systems[typeid(System)] = system;
    }
    /// Null when there is none, or it is gone.
    template <class System>
    std::shared_ptr<System> Find() const {
        const auto found = _systems.find(typeid(System));
        return found == _systems.end() ? nullptr : std::static_pointer_cast<System>(found->second.lock());
    }

private:
    std::unordered_map<std::type_index, std::weak_ptr<void>> _systems;
};

/// Runs systems in the order in which they were added, and cleans up in reverse. One that is added while the others run is
/// started at once, and one that is added during a pass joins it.
class CompoundSystem : public ISystem {
public:
    void Add(std::shared_ptr<ISystem> system);
    /// A system that only executes.
    void Add(std::function<void()> execute);

    void Startup() override;
    void Execute() override;
    void Cleanup() override;

private:
    std::vector<std::shared_ptr<ISystem>> _systems;
    bool _isRunning = false;
};

/// A place for a system that is chosen later, and may change while it runs.
class ProxySystem : public ISystem {
public:
    /// Null empties the place.
    void SetSystem(std::shared_ptr<ISystem> system);

    void Startup() override;
    void Execute() override;
    void Cleanup() override;

protected:
    virtual void Call(void (ISystem::*step)());

private:
    std::shared_ptr<ISystem> _system;
    bool _isRunning = false;
};

/// Logs the errors of its system and goes on.
class SafeProxySystem : public ProxySystem {
public:
    explicit SafeProxySystem(IQXLogger& logger) : _logger(logger) {}

protected:
    void Call(void (ISystem::*step)()) override;

private:
    IQXLogger& _logger;
};

}  // namespace Velmora
