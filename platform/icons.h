#pragma once
#include <string_view>

namespace Platform {

/// The letter of the icon or picture font that stands for a sprite without a file: its whole name counts first, then its words, and its
/// group last. 0 if there is none.
char32_t IconLetter(std::string_view sprite);

}  // namespace Platform
