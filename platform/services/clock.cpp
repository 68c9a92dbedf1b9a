#include "platform/services/clock.h"

#include <time.h>

#include "velmora/time/utc_timer.h"

namespace Platform {
namespace {

int64_t SinceBoot() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return int64_t(now.tv_sec) * 1'000'000'000 + now.tv_nsec;
}

}  // namespace

Clock::Clock() : _start(SinceBoot()), _startMs(Velmora::QXUtcTimer().realtimeMs()) {}
int64_t Clock::realtimeMs() const { return _startMs + (SinceBoot() - _start) / 1'000'000; }
double Clock::realtimeSinceStartup() const { return double(SinceBoot() - _start) * 1e-9; }

}  // namespace Platform
