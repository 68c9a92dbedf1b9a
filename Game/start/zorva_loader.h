#pragma once
#include <filesystem>

#include "velmora/tasks/async_owner.h"
#include "velmora/time/async_delay_system.h"
#include "zorva_core/core/core.h"

namespace Game {

/// Loads what is shipped with the app.
class ZorvaLoader : public Velmora::AsyncOwner {
public:
    ZorvaLoader(Zorva::ZorvaCore& core, std::filesystem::path folder, Velmora::AsyncDelaySystem& delayer)
        : _core(core), _folder(std::move(folder)), _delayer(delayer) {}

    /// The design data and its scripts. The frame before shows the screen that asks for patience. A file that is missing ends the load.
    Velmora::Async<> LoadRefs() {
        co_await _delayer.nextTick();
        _core.LoadRefs(_folder);
    }

private:
    Zorva::ZorvaCore& _core;
    const std::filesystem::path _folder;
    Velmora::AsyncDelaySystem& _delayer;
};

}  // namespace Game
