#include "Game/Popups/admin/log_book.h"

#include <algorithm>

namespace Game {

void LogBook::Keep(std::string_view message, bool isError) {
    const size_t hash = HashOf(message, isError);
    const std::time_t now = std::time(nullptr);
    const std::lock_guard lock(_mutex);
    const auto [from, to] = _byHash.equal_range(hash);
    for (auto each = from; each != to; ++each) {
        Line& line = _lines[each->second - _dropped];
        if (line.text == message && line.isError == isError) return void(++line.count);
    }
    if (_lines.size() == mostLines) {
        const auto [first, last] = _byHash.equal_range(HashOf(_lines.front().text, _lines.front().isError));
        _byHash.erase(std::find_if(first, last, [this](const auto& each) { return each.second == _dropped; }));
        _lines.pop_front();
        ++_dropped;
    }
    _byHash.emplace(hash, _dropped + _lines.size());
    _lines.push_back({std::string(message), isError, 1, now});
}

size_t LogBook::Count() const {
    const std::lock_guard lock(_mutex);
    return _lines.size();
}

std::vector<LogBook::Line> LogBook::Lines(size_t from, size_t count) const {
    const std::lock_guard lock(_mutex);
    from = std::min(from, _lines.size());
    const auto first = _lines.begin() + std::ptrdiff_t(from);
    return {first, first + std::ptrdiff_t(std::min(count, _lines.size() - from))};
}

void LogBook::Clear() {
    const std::lock_guard lock(_mutex);
    _dropped += _lines.size();
    _lines.clear();
    _byHash.clear();
}

}  // namespace Game
