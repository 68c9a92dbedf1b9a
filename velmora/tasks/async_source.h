#pragma once
#include <memory>

#include "velmora/tasks/async.h"

namespace Velmora {

/// Where those who wait for an operation go on when it is completed.
enum class AsyncResume {
    Now,    // inside the completing call, unless that comes from another thread
    Later,  // always with the next ResumeAsync
};

/// Completes an operation from outside a coroutine: from a callback, a dialog's button, another thread. Copies are the same
/// source. The first result stands; when the last copy goes without one, the operation is cancelled.
template <class T = void>
class AsyncSource {
public:
    explicit AsyncSource(AsyncResume resume = AsyncResume::Now) : _maker(std::make_shared<Maker>(resume == AsyncResume::Later)) {}

    Async<T> task() const { return Async<T>(_maker->result); }

    /// All of these are false when there is a result already, which then stays.
    bool Complete(typename AsyncResult<T>::Value value) const {
        AsyncResult<T>& result = *_maker->result;
        if (!result.Claim()) return false;
        result.value = std::move(value);
        AsyncOutcome::Finish(_maker->result, _maker->isLater);
        return true;
    }
    bool Complete() const requires std::is_void_v<T> { return Complete(std::monostate()); }
    bool Fail(std::exception_ptr error) const { return _maker->result->Fail(std::move(error), _maker->isLater); }
    bool Cancel() const { return _maker->result->Cancel(_maker->isLater); }

private:
    struct Maker {
        explicit Maker(bool isLater) : isLater(isLater) {}
        ~Maker() { result->Cancel(true); }

        bool isLater;
        std::shared_ptr<AsyncResult<T>> result = std::make_shared<AsyncResult<T>>();
    };

    std::shared_ptr<Maker> _maker;
};

}  // namespace Velmora
