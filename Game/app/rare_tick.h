#pragma once
#include "velmora/ecs/system.h"
#include "velmora/signals/signal.h"

namespace Platform {
class Stage;
}

namespace Game {

/// Tells about once a second that time has passed: for what counts down.
class RareTickSystem : public Velmora::ISystem {
public:
    explicit RareTickSystem(const Platform::Stage& stage) : _stage(stage) {}
    void Execute() override;
    /// Calls a new listener at once.
    const Velmora::IQXSignal<>& signal() const { return _signal; }

private:
    const Platform::Stage& _stage;
    double _last = 0;
    Velmora::QXSignalEmitter<> _signal{true};
};

}  // namespace Game
