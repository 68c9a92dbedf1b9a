#pragma once
#include <optional>
#include <utility>

#include "velmora/tasks/async_source.h"

namespace Velmora {

/// Completes again and again: whoever takes its task waits for the next completion.
class QXSerialTaskSource {
public:
    Async<> task() {
        if (!_next) _next.emplace();
        return _next->task();
    }
    void CompleteNext() {
        if (const auto next = std::exchange(_next, std::nullopt)) next->Complete();
    }

private:
    std::optional<AsyncSource<>> _next;
};

}  // namespace Velmora
