#pragma once
#include <algorithm>
#include "velmora/date_time.h"
#include "velmora/tick.h"

/// Ticks and real time: a tick lasts 100 ms, and tick 0 was in September 2020.
namespace Zorva::TimeExtensions {
using Velmora::DateTime;
using Velmora::Tick;

constexpr uint32_t InTicks(uint32_t seconds, uint32_t minutes, uint32_t hours, uint32_t days) {
    return seconds * 10 + minutes * 600 + hours * 36000 + days * 864000;
}

/// A phone that has lost its clock may stand at any date before tick 0, which must not become one in years to come.
constexpr Tick TimeMsToTick(int64_t unixMs) { return {uint32_t(std::max<int64_t>(unixMs / 100 - 16'000'000'000, 0))}; }
constexpr int64_t TickToTimeMs(Tick tick) { return tick.value * int64_t{100} + 1'600'000'000'000; }

constexpr Tick DateTimeToTick(DateTime time) { return TimeMsToTick(time.ms); }
constexpr DateTime TickToDateTime(Tick tick) { return {TickToTimeMs(tick)}; }

}  // namespace Zorva::TimeExtensions
