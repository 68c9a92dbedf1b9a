#include "velmora/tasks/async_core.h"

#include <algorithm>
#include <mutex>
#include <thread>
#include <utility>

#include "velmora/errors.h"
#include "velmora/logs.h"

namespace Velmora {

namespace {

/// Whoever runs the frames. Some platforms load the program on another thread.
std::atomic<std::thread::id> mainThread = std::this_thread::get_id();

/// What the main thread has to see to in the next frame.
struct Due {
    std::vector<std::shared_ptr<AsyncOutcome>> outcomes;
    std::vector<std::exception_ptr> errors;  // that reached nobody
};
std::mutex dueLock;
Due& due = *new Due;  // never destroyed, since operations may still end while the process does

void LogError(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const CancelledError&) {  // somebody's wish, not a fault
    } catch (const std::exception& e) {
        Tracer::TraceError(FullText(e));
    } catch (...) {
        Tracer::TraceError("An operation failed with an unknown error");
    }
}

}  // namespace

AsyncOutcome::~AsyncOutcome() {
    if (!error || _isErrorSeen) return;
    if (std::this_thread::get_id() == mainThread) {
        LogError(error);
    } else {
        const std::lock_guard guard(dueLock);
        due.errors.push_back(error);
    }
}

void AsyncOutcome::Finish(std::shared_ptr<AsyncOutcome> outcome, bool later) {
    if (later || std::this_thread::get_id() != mainThread) {
        const std::lock_guard guard(dueLock);
        due.outcomes.push_back(std::move(outcome));
        return;
    }
    outcome->_isCompleted = true;
    auto& waiting = outcome->_waiting;
    std::reverse(waiting.begin(), waiting.end());
    while (outcome && !waiting.empty()) {  // one that goes on may end others that still wait here
        AsyncRoutine* next = waiting.back();
        waiting.pop_back();
        if (waiting.empty()) outcome.reset();  // so that the last may move the result out
        next->Resume();
    }
}

bool AsyncOutcome::Fail(std::exception_ptr reason, bool later) {
    if (!Claim()) return false;
    error = std::move(reason);
    Finish(shared_from_this(), later);
    return true;
}

bool AsyncOutcome::Cancel(bool later) {
    return !_isClaimed && Fail(std::make_exception_ptr(CancelledError("Operation was cancelled")), later);
}

void AsyncOutcome::RethrowError() {
    if (!error) return;
    _isErrorSeen = true;
    std::rethrow_exception(error);
}

void ResumeAsync() {
    mainThread = std::this_thread::get_id();
    Due now;
    {
        const std::lock_guard guard(dueLock);
        std::swap(now, due);
    }
    for (const auto& error : now.errors) LogError(error);
    for (auto& outcome : now.outcomes) AsyncOutcome::Finish(std::move(outcome));
}

void AsyncOwner::EndAsync() {
    while (!_routines.empty()) _routines.back()->End();
}

AsyncRoutine::AsyncRoutine(const AsyncOwner* owner) : _owner(owner) {
    if (_owner) _owner->_routines.push_back(this);
}

AsyncRoutine::~AsyncRoutine() {
    if (_owner) std::erase(_owner->_routines, this);
}

void AsyncRoutine::WaitFor(AsyncOutcome& outcome, std::coroutine_handle<> frame) {
    if (_isEnded) return frame.destroy();
    _frame = frame;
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

}  // namespace Velmora
