#include "velmora/time/schedule_system.h"

#include <iterator>

namespace Velmora {

void ScheduleSystem::ScheduleNextTick(std::function<void()> action) {
    if (_runner == std::this_thread::get_id()) {
        _running.push_back(std::move(action));
        return;
    }
    const std::lock_guard guard(_lock);
    _scheduled.push_back(std::move(action));
}

void ScheduleSystem::Execute() {
    _tickSignal.Emit();
    {
        const std::lock_guard guard(_lock);
        std::move(_scheduled.begin(), _scheduled.end(), std::back_inserter(_running));
        _scheduled.clear();
    }
    const struct Runner {
        explicit Runner(std::atomic<std::thread::id>& id) : id(id) { id = std::this_thread::get_id(); }
        ~Runner() { id = std::thread::id(); }
        std::atomic<std::thread::id>& id;
    } runner(_runner);
    while (!_running.empty()) {
        const auto action = std::move(_running.front());
        _running.pop_front();
        action();
    }
}

}  // namespace Velmora
