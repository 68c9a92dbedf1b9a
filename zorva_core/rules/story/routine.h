#pragma once
#include <coroutine>
#include <exception>
#include <type_traits>
#include <utility>

namespace Zorva {

/// A course of events that takes many ticks, written as a coroutine:
///
///     Routine Burgle(House& house) {
///         co_await Until([&] { return house.isDark; });
///         co_await Pick(house.lock);  // another routine
///         house.silver = 0;
///     }
///
/// Whoever holds it starts it and asks once per tick; dropping it ends it at any moment. What it waits for is asked without waking
/// it. A wait that is over already costs no tick, a routine within starts at once, and the outer one goes on in the tick in which
/// the inner one ends. Arguments are taken by value, since the caller's may be gone by then.
class [[nodiscard]] Routine {
public:
    struct promise_type;

    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
    Routine& operator=(Routine other) noexcept {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Routine() {
        if (_frame) _frame.destroy();
    }

    /// Goes as far as it can in this tick. False when it has come to its end. Its error comes out here, and it must be dropped then.
    bool Advance();

private:
    /// Where the whole of nested routines stands.
    struct Course {
        std::coroutine_handle<> innermost;
        bool (*isOver)(void* condition) = nullptr;  // what it waits for, if it does
        void* condition = nullptr;
    };
    struct Ending;
    struct Inner;
    template <class F>
    friend class Until;

    explicit Routine(std::coroutine_handle<promise_type> frame) : _frame(frame) {}

    std::coroutine_handle<promise_type> _frame;
};

/// Waits until a condition holds. It is asked once per tick, this one included, and may do something each time.
template <class F>
class Until {
public:
    // g++ 12 frees what a lambda within a co_await holds by value a second time
    static_assert(std::is_trivially_destructible_v<F>, "Capture by reference only");

    explicit Until(F condition) : _condition(condition) {}

    bool await_ready() { return _condition(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> frame) {
        Routine::Course& course = *frame.promise().course;
        course.isOver = [](void* condition) { return bool((*static_cast<F*>(condition))()); };
        course.condition = &_condition;
    }
    void await_resume() const {}

private:
    F _condition;
};

/// `co_await NextTick();`
inline auto NextTick() {
    return Until([isNext = false]() mutable { return std::exchange(isNext, true); });
}

// ---- What the compiler asks for

struct Routine::Ending {
    bool await_ready() noexcept { return false; }
    void await_suspend(std::coroutine_handle<promise_type> frame) noexcept;
    void await_resume() noexcept {}
};

struct Routine::Inner {
    Routine& routine;

    bool await_ready() { return false; }
    void await_suspend(std::coroutine_handle<promise_type> outer);
    void await_resume();
};

struct Routine::promise_type {
    Course own;
    Course* course = &own;  // that of the outermost
    std::coroutine_handle<> outer;
    std::exception_ptr error;

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    Ending final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    Inner await_transform(Routine&& routine) { return {routine}; }
    template <class F>
    Until<F>&& await_transform(Until<F>&& wait) {
        return std::move(wait);
    }
};

}  // namespace Zorva
