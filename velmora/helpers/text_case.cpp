#include "velmora/helpers/text_case.h"
#include <algorithm>

namespace Velmora {
namespace {

bool IsUpper(char c) { return c >= 'A' && c <= 'Z'; }
bool IsLower(char c) { return c >= 'a' && c <= 'z'; }
char ToUpper(char c) { return IsLower(c) ? char(c - 'a' + 'A') : c; }
char ToLower(char c) { return IsUpper(c) ? char(c - 'A' + 'a') : c; }

/// What is not ASCII counts as letters.
bool IsLetter(char c) { return IsUpper(c) || IsLower(c) || static_cast<unsigned char>(c) >= 0x80; }
bool GoesOnWord(char c) { return IsLetter(c) || (c >= '0' && c <= '9') || c == '\''; }

}  // namespace

std::string QXStringExtensions::ToCapital(std::string_view text) {
    std::string result(text);
    for (auto at = result.begin(); at != result.end();) {
        const auto start = std::find_if(at, result.end(), IsLetter);
        at = std::find_if_not(start, result.end(), GoesOnWord);
        if (std::none_of(start, at, IsLower)) continue;
        std::transform(start, at, start, ToLower);
        *start = ToUpper(*start);
    }
    return result;
}

std::string QXStringExtensions::ToCamel(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        const size_t end = std::min(text.find('_'), text.size());
        result += ToCapital(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return result;
}

}  // namespace Velmora
