#pragma once
#include "velmora/tasks/async_source.h"

namespace Velmora {

/// Completes `over` when the operation has ended. If that came too late, an error has nobody left to reach but the log.
template <class T>
Async<> TellEnd(Async<T> operation, AsyncSource<> over) {
    std::exception_ptr error;
    try {
        co_await operation;
    } catch (...) {
        error = std::current_exception();
    }
    if (!over.Complete() && error) std::rethrow_exception(error);
}

/// The outcome of the operation, or an empty result when the limit is over first. The operation then goes on unheeded.
template <class T>
requires std::is_void_v<T> || std::is_copy_constructible_v<T> Async<T> Race(Async<T> operation, Async<> limit) {
    const AsyncSource<> over;
    TellEnd(operation, over);
    TellEnd(limit, over);
    co_await over.task();
    if (operation.isCompleted()) co_return co_await operation;
    co_return T();
}

}  // namespace Velmora
