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

std::optional<LogBook::Page> LogBook::TryRead(size_t skipped, size_t most) const {
    const std::unique_lock lock(_mutex, std::try_to_lock);
    if (!lock) return {};
    const auto end = _lines.end() - std::ptrdiff_t(std::min(skipped, _lines.size()));
    return Page{_lines.size(), {end - std::min(std::ptrdiff_t(most), end - _lines.begin()), end}};
}

std::vector<LogBook::Line> LogBook::Lines() const {
    const std::lock_guard lock(_mutex);
    return {_lines.begin(), _lines.end()};
}

void LogBook::Clear() {
    const std::lock_guard lock(_mutex);
    _dropped += _lines.size();
    _lines.clear();
    _byHash.clear();
}

}  // namespace Game
