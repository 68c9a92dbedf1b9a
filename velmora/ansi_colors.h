#pragma once
#include <string>
#include <string_view>

/// Escape sequences that colour a line in a terminal.
namespace Velmora::AnsiColors {

inline constexpr std::string_view Clr = "\x1b[0m";
inline constexpr std::string_view Black = "\x1b[30m";
inline constexpr std::string_view Red = "\x1b[31m";
inline constexpr std::string_view Green = "\x1b[32m";
inline constexpr std::string_view Yellow = "\x1b[33m";
inline constexpr std::string_view Blue = "\x1b[34m";
inline constexpr std::string_view Magenta = "\x1b[35m";
inline constexpr std::string_view Cyan = "\x1b[36m";
inline constexpr std::string_view Gray = "\x1b[37m";
inline constexpr std::string_view BrightBlack = "\x1b[30;1m";
inline constexpr std::string_view BrightRed = "\x1b[31;1m";
inline constexpr std::string_view BrightGreen = "\x1b[32;1m";
inline constexpr std::string_view BrightYellow = "\x1b[33;1m";
inline constexpr std::string_view BrightBlue = "\x1b[34;1m";
inline constexpr std::string_view BrightMagenta = "\x1b[35;1m";
inline constexpr std::string_view BrightCyan = "\x1b[36;1m";
inline constexpr std::string_view BrightGray = "\x1b[37;1m";
inline constexpr std::string_view White = BrightGray;

inline std::string ToRed(std::string_view text) { return std::string(Red).append(text).append(Clr); }
inline std::string ToGreen(std::string_view text) { return std::string(Green).append(text).append(Clr); }

}  // namespace Velmora::AnsiColors
