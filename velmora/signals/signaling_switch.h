#pragma once
#include "velmora/signals/signal.h"

namespace Velmora {

/// A started or stopped state. Whoever binds to the signal of the present state is called at once; the other signal waits
/// for the next change.
class QXSignalingSwitch {
public:
    explicit QXSignalingSwitch(bool started) {
        if (started) Start();
    }

    void Start() { Turn(true); }
    void Stop() { Turn(false); }
    bool isStarted() const { return _isStarted; }
    const IQXSignal<>& startedSignal() const { return _startedSignal; }
    const IQXSignal<>& stoppedSignal() const { return _stoppedSignal; }

private:
    void Turn(bool started) {
        if (_isStarted == started) return;
        _isStarted = started;
        _startedSignal.SetEmitOnBind(started);
        _stoppedSignal.SetEmitOnBind(!started);
        (started ? _startedSignal : _stoppedSignal).Emit();
    }

    bool _isStarted = false;
    QXSignalEmitter<> _startedSignal;
    QXSignalEmitter<> _stoppedSignal{true};
};

}  // namespace Velmora
