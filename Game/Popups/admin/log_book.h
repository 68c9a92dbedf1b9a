#pragma once
#include <atomic>
#include <cstdint>
#include <ctime>
#include <deque>
#include <mutex>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "velmora/logger.h"

namespace Game {

/// Keeps what the app's log is told last, and passes it on. What is told again is counted.
class LogBook : public Velmora::IQXLogger {
public:
    static constexpr size_t mostLines = 10'000;

    struct Line {
        std::string text;
        bool isError = false;
        uint32_t count = 1;
        std::time_t first = 0;  // when it was told the first time
    };

    explicit LogBook(Velmora::IQXLogger& next) : _next(next) {}

    void Log(std::string_view message) override {
        Keep(message, false);
        _next.Log(message);
    }
    void LogError(std::string_view message) override {
        Keep(message, true);
        _next.LogError(message);
    }

    /// Some lines in their order, and how many there are in all.
    struct Page {
        size_t count = 0;
        std::vector<Line> lines;
    };
    /// The latest ones before the last `skipped`. Nothing while another thread holds the book, so that no frame ever waits for that.
    std::optional<Page> TryRead(size_t skipped, size_t most) const;
    std::vector<Line> Lines() const;
    void Clear();

private:
    void Keep(std::string_view message, bool isError);
    static size_t HashOf(std::string_view message, bool isError) { return std::hash<std::string_view>()(message) * 2 + isError; }

    Velmora::IQXLogger& _next;
    mutable std::mutex _mutex;  // for all that follows; nothing is logged while it is held
    std::deque<Line> _lines;
    uint64_t _dropped = 0;                              // how many came before the oldest
    std::unordered_multimap<size_t, uint64_t> _byHash;  // their numbers, counted from the first ever
};

}  // namespace Game
