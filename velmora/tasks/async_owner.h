#pragma once
#include <vector>

namespace Velmora {

class AsyncRoutine;

/// The base of objects with operations of their own: coroutines that are its members, or that take it first, end with it.
/// They end where they wait, and what they hold is released; one that is running goes on up to its next `co_await`. Whoever
/// awaits one of them gets a CancelledError in the next frame. A class whose coroutines hold guards on its members calls
/// EndAsync in its own destructor, while the members are still there.
class AsyncOwner {
public:
    AsyncOwner(const AsyncOwner&) = delete;
    AsyncOwner& operator=(const AsyncOwner&) = delete;

    void EndAsync();

protected:
    AsyncOwner() = default;
    ~AsyncOwner() { EndAsync(); }

private:
    friend AsyncRoutine;

    mutable std::vector<AsyncRoutine*> _routines;
};

}  // namespace Velmora
