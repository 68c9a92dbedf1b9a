#include "platform/paint/crew.h"

#include <system_error>

namespace Platform {

Crew::~Crew() {
    {
        const std::lock_guard lock(_mutex);
        _isOver = true;
    }
    _started.notify_all();
    for (std::thread& thread : _threads) thread.join();
}

void Crew::Start(int helpers, void (*call)(void*, size_t), void* what) {
    {
        const std::lock_guard lock(_mutex);
        _call = call;
        _what = what;
        try {
            while (int(_threads.size()) < helpers) _threads.emplace_back([this, place = int(_threads.size())] { Help(place); });
        } catch (const std::system_error&) {
            helpers = int(_threads.size());  // the system grants no more; the caller does what is left
        }
        _wanted = _busy = helpers;
        ++_round;
    }
    if (helpers > 0) _started.notify_all();
}

void Crew::Join() {
    std::unique_lock lock(_mutex);
    _done.wait(lock, [this] { return _busy == 0; });
}

void Crew::Help(int place) {
    std::unique_lock lock(_mutex);
    for (uint64_t seen = 0;; seen = _round) {
        _started.wait(lock, [&] { return _isOver || (_round != seen && place < _wanted); });
        if (_isOver) return;
        const auto call = _call;
        void* const what = _what;
        lock.unlock();
        call(what, size_t(place) + 1);
        lock.lock();
        if (--_busy == 0) _done.notify_one();
    }
}

}  // namespace Platform
