#pragma once
#include "velmora/time/hardware_timer.h"
#include "velmora/time/timer.h"

namespace Platform {

/// The app's time. It goes on while the device sleeps, and no change of the device's own clock moves it.
class Clock : public Velmora::ITimer, public Velmora::IHardwareTimer {
public:
    Clock();
    int64_t realtimeMs() const override;
    double realtimeSinceStartup() const override;

private:
    int64_t _start;    // nanoseconds since boot
    int64_t _startMs;  // since 1970
};

}  // namespace Platform
