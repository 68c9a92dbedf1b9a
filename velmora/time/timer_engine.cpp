#include "velmora/time/timer_engine.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "velmora/errors.h"

namespace Velmora {

double QXTimerEngine::localUTC() { return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count(); }

void QXTimerEngine::SyncTime(double value) {
    _serverTime = _baseServerTime = value;
    _baseLocalTime = _hwTimer.realtimeSinceStartup();
}

void QXTimerEngine::Tick() {
    const double localTime = _hwTimer.realtimeSinceStartup();
    if (!_baseLocalTime) {
        _serverTime = _baseServerTime = localUTC();
        _baseLocalTime = localTime;
    }
    const double serverTime = _baseServerTime + localTime - *_baseLocalTime;
    _deltaTime = serverTime - _serverTime;
    _serverTime = serverTime;
    while (!_callbacks.empty() && _callbacks.begin()->first.first <= _serverTime) {
        const auto due = _callbacks.extract(_callbacks.begin());
        due.mapped()();
    }
}

int32_t QXTimerEngine::AddCallback(double time, std::function<void()> callback) {
    if (std::isnan(time)) throw ArgumentError("A callback needs a time");
    _callbacks.emplace(std::pair(time, ++_lastCallbackId), std::move(callback));
    return _lastCallbackId;
}

bool QXTimerEngine::RemoveCallback(int32_t callbackId) {
    return std::erase_if(_callbacks, [=](const auto& entry) { return entry.first.second == callbackId; }) > 0;
}

}  // namespace Velmora
