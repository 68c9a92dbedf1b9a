#pragma once
#include <concepts>
#include <optional>
#include <ranges>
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
/// An operation of an `AsyncOwner` ends with it.
template <class T = void>
class Async {
public:
    explicit Async(std::shared_ptr<AsyncResult<T>> result) : _result(std::move(result)) {}
    /// What is known already: an operation with nothing to wait for.
    Async(AsyncResult<T>::Value value = {}) : _result(std::make_shared<AsyncResult<T>>()) {
        _result->value = std::move(value);
        _result->Claim();
        _result->Finish();
    }

    bool isCompleted() const { return _result->isCompleted(); }

private:
    template <class>
    friend class AsyncAwaiter;

    std::shared_ptr<AsyncResult<T>> _result;
};

template <class T>
class AsyncAwaiter {
public:
    AsyncAwaiter(Async<T> operation, AsyncRoutine& routine) : _result(std::move(operation._result)), _routine(routine) {}

    bool await_ready() const { return _result->isCompleted() && !_routine.isEnded(); }
    void await_suspend(std::coroutine_handle<>) { _routine.WaitFor(*_result); }
    T await_resume() {
        _result->RethrowError();
        if constexpr (std::is_void_v<T>)
            return;
        else if constexpr (std::is_copy_constructible_v<T>)
            return _result.use_count() == 1 ? std::move(*_result->value) : *_result->value;
        else
            return std::move(*_result->value);  // goes to the first who awaits it
    }

private:
    std::shared_ptr<AsyncResult<T>> _result;
    AsyncRoutine& _routine;
};

template <class T>
class AsyncPromiseBase : public AsyncRoutine {
public:
    AsyncPromiseBase(std::coroutine_handle<> frame, const AsyncOwner* owner) : AsyncRoutine(frame, owner) {}
    ~AsyncPromiseBase() { result->Cancel(true); }

    struct Ending {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> frame) noexcept {
            const auto result = frame.promise().result;
            frame.destroy();  // first, so that those who waited find its hold on things released
            result->Finish();
        }
        void await_resume() noexcept {}
    };

    Async<T> get_return_object() { return Async<T>(result); }
    std::suspend_never initial_suspend() { return {}; }
    Ending final_suspend() noexcept { return {}; }
    void unhandled_exception() {
        result->Claim();
        result->error = std::current_exception();
    }
    template <class U>
    AsyncAwaiter<U> await_transform(const Async<U>& operation) {
        return {operation, *this};
    }
    template <class U>
    AsyncAwaiter<U> await_transform(Async<U>&& operation) {
        return {std::move(operation), *this};
    }

    std::shared_ptr<AsyncResult<T>> result = std::make_shared<AsyncResult<T>>();
};

/// A member coroutine's own object reaches its promise as a reference to a reference in g++ 12.
template <class T>
concept IsAsyncOwner = std::derived_from<std::remove_cvref_t<T>, AsyncOwner>;

template <class T>
class AsyncPromise : public AsyncPromiseBase<T> {
public:
    AsyncPromise() : AsyncPromiseBase<T>(std::coroutine_handle<AsyncPromise>::from_promise(*this), nullptr) {}
    template <IsAsyncOwner Owner, class... Args>
    explicit AsyncPromise(Owner& owner, const Args&...)
        : AsyncPromiseBase<T>(std::coroutine_handle<AsyncPromise>::from_promise(*this), &owner) {}

    void return_value(T value) {
        this->result->Claim();
        this->result->value = std::move(value);
    }
};

template <>
class AsyncPromise<void> : public AsyncPromiseBase<void> {
public:
    AsyncPromise() : AsyncPromiseBase(std::coroutine_handle<AsyncPromise>::from_promise(*this), nullptr) {}
    template <IsAsyncOwner Owner, class... Args>
    explicit AsyncPromise(Owner& owner, const Args&...)
        : AsyncPromiseBase(std::coroutine_handle<AsyncPromise>::from_promise(*this), &owner) {}

    void return_void() { result->Claim(); }
};

/// Whether a parameter only looks at a value that may be gone when the coroutine goes on after its first wait: a view, or a
/// reference to a temporary or to a constant value. A lambda's own object is such a value too, with all that it captured.
template <class T>
inline constexpr bool IsBorrowed = std::ranges::view<T> || std::is_rvalue_reference_v<T>;
template <class T>
inline constexpr bool IsBorrowed<const T&> = true;
template <class T>
requires(sizeof(T) > 0) inline constexpr bool IsBorrowed<const T&> = std::is_copy_constructible_v<T>;

}  // namespace Velmora

template <class T, class... Args>
struct std::coroutine_traits<Velmora::Async<T>, Args...> {
    static_assert((!Velmora::IsBorrowed<Args> && ...),
                  "A coroutine goes on after its caller: it takes texts and other values by value, and it is no lambda");
    using promise_type = Velmora::AsyncPromise<T>;
};
