#pragma once
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include "velmora/logger.h"

/// A logger for benchmarks: errors stand among the figures, which they make worthless.
struct ErrorPrinter : Velmora::IQXLogger {
    void Log(std::string_view) override {}
    void LogError(std::string_view message) override { std::printf("%.*s\n", int(message.size()), message.data()); }
};

/// What was built beside the running program.
inline const std::filesystem::path builtData = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "data";

/// Prints how long one piece of work takes beside another: the quickest of many runs each, taken in turns, so that a busy
/// machine slows both.
template <class Ours, class Theirs>
void Compare(const char* what, const Ours& ours, const Theirs& theirs) {
    // Both keep the memory that they got, or the first touch of fresh pages would hide the work.
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_MMAP_MAX, 0);
    const auto time = [](const auto& work) {
        const auto start = std::chrono::steady_clock::now();
        work();
        return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count();
    };
    double a = 1e18, b = 1e18;
    for (int i = 0; i < 200; ++i) {
        a = std::min(a, time(ours));
        b = std::min(b, time(theirs));
    }
    std::printf("%-60s x%.2f\n", what, a / b);
}
