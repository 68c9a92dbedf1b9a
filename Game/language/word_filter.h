#pragma once
#include <string>
#include <string_view>

namespace Game {

/// Puts stars for the letters of words that data/names/bad_words.txt lists. The text keeps its length, which the model counts in UTF-16
/// units.
std::string MaskBadWords(std::string_view text);

}  // namespace Game
