#pragma once
#include <string>
#include <vector>
#include "velmora/logger.h"
#include "velmora/time/timer.h"

namespace Velmora {

/// A logger for tests that keeps its lines, and the errors among them apart. For one thread.
struct TestLog : IQXLogger {
    std::vector<std::string> all, errors;
    void Log(std::string_view message) override { all.emplace_back(message); }
    void LogError(std::string_view message) override {
        all.emplace_back(message);
        errors.emplace_back(message);
    }
};

/// A clock for tests that stands still until it is set.
struct TestClock : ITimer {
    int64_t ms = 1'800'000'000'000;  // 2027-01-15 08:00
    int64_t realtimeMs() const override { return ms; }
};

}  // namespace Velmora
