#include "zorva_core/rules/story/routine.h"

namespace Zorva {

bool Routine::Advance() {
    auto& [own, course, outer, error] = _frame.promise();
    if (own.isOver && !own.isOver(own.condition)) return true;
    if (!own.innermost) own.innermost = _frame;
    do {
        own.isOver = nullptr;
        own.innermost.resume();
    } while (!_frame.done() && !own.isOver);
    if (error) std::rethrow_exception(error);
    return !_frame.done();
}

void Routine::Ending::await_suspend(std::coroutine_handle<promise_type> frame) noexcept {
    auto& promise = frame.promise();
    if (promise.outer) promise.course->innermost = promise.outer;
}

void Routine::Inner::await_suspend(std::coroutine_handle<promise_type> outer) {
    auto& inner = routine._frame.promise();
    inner.outer = outer;
    inner.course = outer.promise().course;
    inner.course->innermost = routine._frame;
}

void Routine::Inner::await_resume() {
    if (const auto& error = routine._frame.promise().error) std::rethrow_exception(error);
}

}  // namespace Zorva
