#include "velmora/tasks/async_core.h"

#include <algorithm>
#include <cstdio>
#include <mutex>
#include <thread>
#include <utility>

#include "velmora/errors.h"

namespace Velmora {

namespace {

const std::thread::id mainThread = std::this_thread::get_id();

struct DueOutcomes {
    std::mutex lock;
    std::vector<std::shared_ptr<AsyncOutcome>> outcomes;
};

/// Never destroyed, since operations may still end while the process does.
DueOutcomes& Due() {
    static auto& due = *new DueOutcomes;
    return due;
}

void LogUnseen(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const CancelledError&) {  // somebody's wish, not a fault
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
    } catch (...) {
        std::fprintf(stderr, "unknown error\n");
    }
}

}  // namespace

AsyncOutcome::~AsyncOutcome() {
    if (error && !_isErrorSeen) LogUnseen(error);
}

void AsyncOutcome::Finish(bool later) {
    const auto self = shared_from_this();
    if (later || std::this_thread::get_id() != mainThread) {
        const std::lock_guard guard(Due().lock);
        Due().outcomes.push_back(self);
        return;
    }
    _isCompleted = true;
    std::reverse(_waiting.begin(), _waiting.end());
    while (!_waiting.empty()) {  // one that goes on may end others that still wait here
        AsyncRoutine* next = _waiting.back();
        _waiting.pop_back();
        next->Resume();
    }
}

bool AsyncOutcome::Fail(std::exception_ptr reason, bool later) {
    if (!Claim()) return false;
    error = std::move(reason);
    Finish(later);
    return true;
}

bool AsyncOutcome::Cancel(bool later) { return Fail(std::make_exception_ptr(CancelledError("Operation was cancelled")), later); }

void AsyncOutcome::RethrowError() {
    if (!error) return;
    _isErrorSeen = true;
    std::rethrow_exception(error);
}

void AsyncOwner::EndAsync() {
    while (!_routines.empty()) _routines.back()->End();
}

AsyncRoutine::AsyncRoutine(std::coroutine_handle<> frame, const AsyncOwner* owner) : _frame(frame), _owner(owner) {
    if (_owner) _owner->_routines.push_back(this);
}

AsyncRoutine::~AsyncRoutine() {
    if (_owner) std::erase(_owner->_routines, this);
}

void AsyncRoutine::WaitFor(AsyncOutcome& outcome) {
    if (_isEnded) return _frame.destroy();
    _awaited = &outcome;
    outcome._waiting.push_back(this);
}

void AsyncRoutine::Resume() {
    _awaited = nullptr;
    _frame.resume();
}

void AsyncRoutine::End() {
    std::erase(std::exchange(_owner, nullptr)->_routines, this);
    _isEnded = true;
    if (!_awaited) return;
    std::erase(_awaited->_waiting, this);
    _frame.destroy();
}

void ResumeAsync() {
    std::vector<std::shared_ptr<AsyncOutcome>> due;
    {
        const std::lock_guard guard(Due().lock);
        due.swap(Due().outcomes);
    }
    for (const auto& outcome : due) outcome->Finish();
}

}  // namespace Velmora
