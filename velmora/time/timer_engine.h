#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <utility>

#include "velmora/time/hardware_timer.h"

namespace Velmora {

/// The server's time in seconds, carried on by the hardware clock, with callbacks at given times. Until the first SyncTime it
/// is the local UTC time.
class QXTimerEngine {
public:
    explicit QXTimerEngine(const IHardwareTimer& hwTimer) : _hwTimer(hwTimer), _serverTime(localUTC()) {}

    static double localUTC();
    double now() const { return _serverTime; }
    double deltaTime() const { return _deltaTime; }

    void SyncTime(double value);
    /// Moves the time on and calls what is due by then, the earliest first.
    void Tick();

    int32_t AddCallback(double time, std::function<void()> callback);
    bool RemoveCallback(int32_t callbackId);

private:
    const IHardwareTimer& _hwTimer;
    double _serverTime, _deltaTime = 0;
    double _baseServerTime = 0;
    std::optional<double> _baseLocalTime;  // the hardware clock at the base; none before the first SyncTime or Tick
    int32_t _lastCallbackId = 0;
    std::map<std::pair<double, int32_t>, std::function<void()>> _callbacks;  // by due time and id
};

}  // namespace Velmora
