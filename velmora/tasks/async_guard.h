#pragma once
#include <functional>

#include "velmora/signals/signal.h"
#include "velmora/tasks/async.h"

namespace Velmora {

/// Runs one operation at a time and ignores what is asked for meanwhile, as a button should while its request is on the way.
class QXAsyncGuard : public AsyncOwner {
public:
    Async<> Run(std::function<Async<>()> action) {
        if (_isProcessing) co_return;
        _isProcessing = true;
        std::exception_ptr error;
        try {
            _changedSignal.Emit();
            co_await action();
        } catch (...) {
            error = std::current_exception();
        }
        _isProcessing = false;
        _changedSignal.Emit();
        if (error) std::rethrow_exception(error);
    }
    bool isProcessing() const { return _isProcessing; }
    const IQXSignal<>& changedSignal() const { return _changedSignal; }

private:
    bool _isProcessing = false;
    QXSignalEmitter<> _changedSignal;
};

}  // namespace Velmora
