#pragma once
#include <charconv>
#include <concepts>
#include <optional>
#include <string_view>
#include <system_error>

namespace Velmora {

/// Reads a number that is the whole text, without spaces or a plus. An error tells whether the text is no number or one too large for the
/// type.
template <class T>
std::errc ReadNumber(std::string_view text, T& number, int base = 10) {
    const char* const end = text.data() + text.size();
    std::from_chars_result result;
    if constexpr (std::integral<T>)
        result = std::from_chars(text.data(), end, number, base);
    else
        result = std::from_chars(text.data(), end, number);
    return result.ec == std::errc() && result.ptr != end ? std::errc::invalid_argument : result.ec;
}

/// The same for who does not ask why.
template <class T>
std::optional<T> ParseNumber(std::string_view text, int base = 10) {
    T number{};
    return ReadNumber(text, number, base) == std::errc() ? std::optional(number) : std::nullopt;
}

}  // namespace Velmora
