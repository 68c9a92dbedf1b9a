#pragma once
#include <algorithm>
#include <cstdlib>
#include <string>
#include <string_view>

namespace Platform {

/// What each sound is made of, what each tune plays. How they are written stands above them.
extern const std::string_view soundTable, tuneTable;

/// The next word of a text, taken off it.
inline std::string_view CutWord(std::string_view& text) {
    text.remove_prefix(std::min(text.size(), text.find_first_not_of(" \n")));
    const std::string_view word = text.substr(0, text.find_first_of(" \n"));
    text.remove_prefix(word.size());
    return word;
}

inline std::string_view CutUpTo(std::string_view& text, char end) {
    const std::string_view part = text.substr(0, text.find(end));
    text.remove_prefix(std::min(text.size(), part.size() + 1));
    return part;
}

/// The next row of a table: a line and all that follow and begin with a blank.
inline std::string_view CutRow(std::string_view& table) {
    size_t end = table.find('\n');
    while (end + 1 < table.size() && table[end + 1] == ' ') end = table.find('\n', end + 1);
    const std::string_view row = table.substr(0, end);
    table.remove_prefix(std::min(table.size(), row.size() + 1));
    return row;
}

inline float ToNumber(std::string_view text) { return std::strtof(std::string(text).c_str(), nullptr); }

}  // namespace Platform
