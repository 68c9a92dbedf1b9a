#pragma once
#include <atomic>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

#include "velmora/ecs/system.h"
#include "velmora/signals/signal.h"

namespace Velmora {

/// Work for the next frame: a signal for those who work in each frame, and a queue that takes actions from any thread.
class ScheduleSystem : public ISystem {
public:
    const IQXSignal<>& tickSignal() const { return _tickSignal; }

    /// An action that another one schedules still runs in the same frame; what other threads bring meanwhile waits.
    void ScheduleNextTick(std::function<void()> action);

    /// An error ends the frame's work and reaches the caller; the actions after it stay queued.
    void Execute() override;

private:
    QXSignalEmitter<> _tickSignal;
    std::deque<std::function<void()>> _running;                // touched only by the thread that executes
    std::atomic<std::thread::id> _runner = std::thread::id();  // none between two frames
    std::deque<std::function<void()>> _scheduled;
    std::mutex _lock;  // of _scheduled; never held while an action runs
};

}  // namespace Velmora
