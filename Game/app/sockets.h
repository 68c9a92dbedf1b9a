#pragma once
#include <memory>
#include <vector>

#include "velmora/ecs/system.h"

namespace Game {

/// Runs what screens plug into it, each system for as long as its screen keeps the plug:
///
///     Keep(flow.updateSockets.Plug(system));
class SystemSockets : public Velmora::ISystem {
public:
    [[nodiscard]] std::shared_ptr<void> Plug(std::shared_ptr<Velmora::ISystem> system);

    void Startup() override { Run(&ISystem::Startup, true); }
    void Execute() override { Run(&ISystem::Execute, _isRunning); }
    void Cleanup() override { Run(&ISystem::Cleanup, false); }

private:
    void Run(void (ISystem::*step)(), bool isRunning);

    std::vector<std::weak_ptr<Velmora::ProxySystem>> _places;
    bool _isRunning = false;
};

}  // namespace Game
