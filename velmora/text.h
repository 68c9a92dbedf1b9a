#pragma once
#include <string>
#include <string_view>

namespace Velmora {

/// Text inside the system is valid UTF-8. Bytes from outside become so here, once: what is malformed turns into U+FFFD.
std::string ToValidUtf8(std::string_view bytes);
bool IsValidUtf8(std::string_view bytes);
/// How many units of two bytes the valid text would take.
size_t Utf16Length(std::string_view text);

/// Puts arguments into a message at {0}, {1} and so on.
template <class... Args>
std::string Format(std::string_view pattern, const Args&... args);

namespace Details {
std::string FormatTexts(std::string_view pattern, const std::string* args, size_t count);

inline std::string TextOf(std::string_view text) { return std::string(text); }
template <class T>
std::string TextOf(const T& value) requires requires {
    value.ToString();
}
{ return value.ToString(); }
template <class T>
std::string TextOf(const T& value) requires requires {
    std::to_string(value);
}
{ return std::to_string(value); }
}  // namespace Details

template <class... Args>
std::string Format(std::string_view pattern, const Args&... args) {
    const std::string texts[sizeof...(Args) + 1] = {Details::TextOf(args)...};
    return Details::FormatTexts(pattern, texts, sizeof...(Args));
}

}  // namespace Velmora
