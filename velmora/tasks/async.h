#pragma once
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <variant>

#include "velmora/tasks/async_core.h"

namespace Velmora {

template <class T>
struct AsyncResult : AsyncOutcome {
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

    std::optional<Value> value;
};

/// An operation that takes more than one frame, as a coroutine writes it:
///
///     Async<> Shop::OnBuyClicked() {
///         if (co_await popups.Confirm(price)) core.ops().Buy(item);
///     }
///
/// It starts at once and goes on when what it awaits is completed, always on the main thread. The handle can be awaited any
/// number of times, before and after the end, and each time gives the result or throws the error; awaiting what is completed
/// costs no wait. Dropping the handle stops nothing: the operation goes on, and an error that reaches nobody is logged.
/// An operation of an `AsyncOwner` ends with it. Texts and other values are taken by value, since the caller may be gone.
template <class T = void>
class Async {
public:
    explicit Async(std::shared_ptr<AsyncResult<T>> result) : _result(std::move(result)) {}
    /// What is known already: an operation with nothing to wait for.
    Async(typename AsyncResult<T>::Value value) : _result(std::make_shared<AsyncResult<T>>()) {
        _result->value = std::move(value);
        _result->Claim();
        AsyncOutcome::Finish(_result);
    }
    Async() requires std::is_void_v<T> : Async(std::monostate()) {}

    bool isCompleted() const { return _result->isCompleted(); }

private:
    template <class>
    friend class AsyncAwaiter;

    std::shared_ptr<AsyncResult<T>> _result;
};

}  // namespace Velmora

#include "velmora/tasks/async_promise.h"
