#pragma once
#include <deque>
#include <filesystem>
#include <string>
#include <vector>
#include "velmora/logger.h"
#include "velmora/random/random.h"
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

/// Draws for tests: the samples that it was given, in their order. One draw too many fails.
struct TestRandom : IQXRandom {
    std::deque<int32_t> next;
    TestRandom(std::initializer_list<int32_t> samples = {}) : next(samples) {}
    int32_t Sample() override {
        const int32_t sample = next.at(0);
        next.pop_front();
        return sample;
    }
};

/// An empty folder of a test's own, which goes with it.
struct TestFolder {
    const std::filesystem::path path = New();
    TestFolder() = default;
    TestFolder(const TestFolder&) = delete;
    ~TestFolder() { std::filesystem::remove_all(path); }

private:
    /// Whoever makes a folder has it for himself: a name that another test has taken is drawn again.
    static std::filesystem::path New() {
        QXRandom random;
        while (true) {
            auto path = std::filesystem::temp_directory_path() / ("zorva_test_" + std::to_string(random.Sample()));
            if (std::filesystem::create_directory(path)) return path;
        }
    }
};

}  // namespace Velmora
