#include "platform/ui/typed_text.h"

#include <utility>

#include "platform/paint/fonts.h"

namespace Platform {

char32_t CorrectChar(const Fonts& fonts, char32_t letter) { return letter != '<' && letter != '>' && fonts.HasGlyph(letter) ? letter : 0; }

std::string CorrectString(const Fonts& fonts, std::string_view text) {
    constexpr std::u32string_view separators = U"\b\t\n\f\r <>\\";
    constexpr int most = 256;
    std::string words;
    int length = 0;
    bool isBlankDue = false;
    for (size_t at = 0; at < text.size();) {
        const char32_t letter = NextLetter(text, at);
        if (separators.find(letter) != separators.npos) {
            isBlankDue = length > 0;
        } else if (fonts.HasGlyph(letter)) {
            length += LengthOf(letter) + isBlankDue;
            if (length > most) break;
            if (std::exchange(isBlankDue, false)) words += ' ';
            AppendLetter(words, letter);
        }
    }
    return words;
}

int LengthOf(std::string_view text) {
    int length = 0;
    for (size_t at = 0; at < text.size();) length += LengthOf(NextLetter(text, at));
    return length;
}

}  // namespace Platform
