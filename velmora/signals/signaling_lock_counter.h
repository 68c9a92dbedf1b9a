#pragma once
#include "velmora/errors.h"
#include "velmora/signals/signal.h"

namespace Velmora {

/// Counts locks and tells when the first is taken and the last is given back. A strict one refuses to be unlocked too often.
class QXSignalingLockCounter {
public:
    explicit QXSignalingLockCounter(bool strict) : _strict(strict) {}

    void Lock() {
        if (_lockCount++ > 0) return;
        _lockedSignal.Emit();
        _changedSignal.Emit(true);
    }
    void Unlock() {
        if (_lockCount == 0) {
            if (_strict) throw InvalidOperationError("Cannot unlock counter");
            return;
        }
        if (--_lockCount > 0) return;
        _changedSignal.Emit(false);
        _unlockedSignal.Emit();
    }
    bool isLocked() const { return _lockCount > 0; }
    const IQXSignal<bool>& changedSignal() const { return _changedSignal; }
    const IQXSignal<>& lockedSignal() const { return _lockedSignal; }
    const IQXSignal<>& unlockedSignal() const { return _unlockedSignal; }

private:
    bool _strict;
    int _lockCount = 0;
    QXSignalEmitter<> _lockedSignal, _unlockedSignal;
    QXValueSignalEmitter<bool> _changedSignal{false};
};

}  // namespace Velmora
