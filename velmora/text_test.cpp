#include "velmora/text.h"
#include <gtest/gtest.h>
#include "velmora/fixed.h"

namespace Velmora {
namespace {

TEST(Text, MalformedUtf8BecomesReplacementCharacters) {
    const std::string r = "\xEF\xBF\xBD";
    const std::pair<std::string, std::string> cases[] = {
        {"a\xFF\x80z", "a" + r + r + "z"},
        {"\xC0\xAF", r + r},                  // an overlong slash
        {"\xE0\x9F\xBF", r + r + r},          // overlong with three bytes
        {"\xED\xA0\x80", r + r + r},          // half of a surrogate pair
        {"\xF4\x90\x80\x80", r + r + r + r},  // beyond the last character
        {"\xF0\x9F\x98", r},                  // cut short: one character, one replacement
        {"\xE2\x82long enough for whole words\xE2\x82\xAC", r + "long enough for whole words\xE2\x82\xAC"},
    };
    for (const auto& [bytes, text] : cases) {
        EXPECT_FALSE(IsValidUtf8(bytes)) << text;
        EXPECT_EQ(ToValidUtf8(bytes), text);
        EXPECT_TRUE(IsValidUtf8(text)) << text;
    }
    // One bad byte shows wherever it stands.
    for (size_t length = 1; length < 20; ++length)
        for (size_t at = 0; at < length; ++at) {
            std::string text(length, 'x');
            text[at] = '\x80';
            EXPECT_FALSE(IsValidUtf8(text)) << length << ' ' << at;
        }
    for (const char* text : {"", "plain", "\xF0\x9F\x98\x80", "\xD0\x9F\xD1\x80\xD0\xB8\xD0\xB2\xD0\xB5\xD1\x82"})
        EXPECT_EQ(ToValidUtf8(text), text);
}

TEST(Text, CapitalsInAllScripts) { EXPECT_EQ(ToUpperCase("zoë ß ÿ жук Ωmega άλφα 木 😀 7"), "ZOË ß Ÿ ЖУК ΩMEGA ΆΛΦΑ 木 😀 7"); }

TEST(Text, FormatPutsInWhatItIsGivenOnce) {
    EXPECT_EQ(Format("{1}: {0}, {1}{2} {x} {0", "{1}", 5), "5: {1}, 5{2} {x} {0");
    EXPECT_EQ(Format("{0:F2}, {1:F2}, {2:0000} {3:000}", -1.005f, Fixed(2.5), 42, -12345), "-1.00, 2.50, 0042 -12345");
}

}  // namespace
}  // namespace Velmora
