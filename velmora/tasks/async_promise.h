#pragma once
#include <concepts>
#include <coroutine>
#include <ranges>
#include <type_traits>
#include <utility>

#include "velmora/tasks/async.h"
#include "velmora/tasks/async_core.h"

namespace Velmora {

/// What a coroutine does at a `co_await`.
template <class T>
class AsyncAwaiter {
public:
    AsyncAwaiter(Async<T> operation, AsyncRoutine& routine) : _result(std::move(operation._result)), _routine(routine) {}

    bool await_ready() const { return _result->isCompleted() && !_routine.isEnded(); }
    void await_suspend(std::coroutine_handle<> frame) { _routine.WaitFor(*_result, frame); }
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

/// The first thing that a coroutine takes, or is a member of. g++ 12 gives the type of the latter as a reference, so that a
/// plain `const AsyncOwner&` would not match it.
template <class T>
concept IsAsyncOwner = std::derived_from<std::remove_cvref_t<T>, AsyncOwner>;

/// What the compiler asks for to run a coroutine that returns an Async.
template <class T>
class AsyncPromiseBase : public AsyncRoutine {
public:
    AsyncPromiseBase() = default;
    template <IsAsyncOwner Owner, class... Args>
    explicit AsyncPromiseBase(Owner& owner, const Args&...) : AsyncRoutine(&owner) {}
    ~AsyncPromiseBase() { result->Cancel(true); }

    struct Ending {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> frame) noexcept {
            auto result = frame.promise().result;
            frame.destroy();  // first, so that those who waited find its hold on things released
            AsyncOutcome::Finish(std::move(result));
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

template <class T>
class AsyncPromise : public AsyncPromiseBase<T> {
public:
    using AsyncPromiseBase<T>::AsyncPromiseBase;

    void return_value(T value) {
        this->result->Claim();
        this->result->value = std::move(value);
    }
};

template <>
class AsyncPromise<void> : public AsyncPromiseBase<void> {
public:
    using AsyncPromiseBase::AsyncPromiseBase;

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
