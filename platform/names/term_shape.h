#pragma once
#include <string_view>

namespace Platform {

/// Whether a literal has the shape of a term: "ui.ok_button", but neither "ok" nor "prefs.json". All that the code takes for a term has it,
/// and the build asks of all that has it whether there is such a term (`tools/terms.cpp`).
constexpr bool IsTermShaped(std::string_view text) {
    const auto isCapital = [](char c) { return c >= 'A' && c <= 'Z'; };
    const auto isSmall = [](char c) { return (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '_'; };
    if (text.find('.') == text.npos || text[0] <= '9' || text.back() == '.') return false;
    for (size_t i = 0; i < text.size(); ++i)  // no part begins with a capital or is empty
        if (!isSmall(text[i]) && (i == 0 || text[i - 1] == '.' || (text[i] != '.' && !isCapital(text[i])))) return false;
    const std::string_view last = text.substr(text.rfind('.') + 1);
    for (const std::string_view file : {"bin", "json", "png", "txt", "wav"})
        if (last == file) return false;
    return true;
}

}  // namespace Platform
