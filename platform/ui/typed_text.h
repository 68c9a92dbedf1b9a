#pragma once
#include <string>
#include <string_view>

namespace Platform {

class Fonts;

/// The letter if it may be typed: some font has it, and no mark is made with it. Else 0.
char32_t CorrectChar(const Fonts& fonts, char32_t letter);
/// What a person typed, as everybody can read it: words with one blank between them, without letters that no font has, and no longer than
/// 256 UTF-16 units.
std::string CorrectString(const Fonts& fonts, std::string_view text);

/// How long a text is for the game's model and for other players: in UTF-16 units.
int LengthOf(std::string_view text);
constexpr int LengthOf(char32_t letter) { return letter > 0xFFFF ? 2 : 1; }

}  // namespace Platform
