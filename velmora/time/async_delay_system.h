#pragma once
#include <chrono>
#include <cstdint>

#include "velmora/collections/heap.h"
#include "velmora/ecs/system.h"
#include "velmora/tasks/serial_task_source.h"
#include "velmora/time/timer.h"

namespace Velmora {

/// Lets operations wait for the next frame or for some time. Each frame it carries on whatever is due, operations that were
/// completed on other threads among them.
class AsyncDelaySystem : public ISystem {
public:
    explicit AsyncDelaySystem(const ITimer& timer) : _timer(timer) {}

    Async<> nextTick() { return _ticks.task(); }
    /// A delay that is over at once still takes until the next frame.
    Async<> DelayMs(int64_t delay);
    Async<> DelaySeconds(double delay);
    template <class Rep, class Period>
    Async<> Delay(std::chrono::duration<Rep, Period> span) {
        return DelayMs(std::chrono::duration_cast<std::chrono::milliseconds>(span).count());
    }

    void Execute() override;

private:
    const ITimer& _timer;
    QXSerialTaskSource _ticks;
    QXHeap<int64_t, AsyncSource<>> _delays{64};
};

}  // namespace Velmora
