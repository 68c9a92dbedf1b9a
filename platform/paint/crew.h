#pragma once
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

namespace Platform {

/// Threads that help with a piece of work and sleep in between. They begin when they are first needed.
class Crew {
public:
    Crew() = default;
    ~Crew();

    /// The caller and so many helpers do the same work at once; returns when all are done. It must not throw.
    template <class Work>
    void Share(int helpers, Work& work) {
        Start(
            helpers, [](void* what) { (*static_cast<Work*>(what))(); }, &work);
        work();
        Join();
    }

private:
    void Start(int helpers, void (*call)(void*), void* what);
    void Join();
    void Help(int place);

    std::vector<std::thread> _threads;
    std::mutex _mutex;
    std::condition_variable _started, _done;
    void (*_call)(void*) = nullptr;
    void* _what = nullptr;
    int _wanted = 0, _busy = 0;
    uint64_t _round = 0;
    bool _isOver = false;
};

}  // namespace Platform
