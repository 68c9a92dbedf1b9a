#include "velmora/text.h"
#include <algorithm>
#include <clocale>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <cwctype>

namespace Velmora {
namespace {

/// The length of the valid character at the start of `rest`, or 0; `bad` is then how many bytes one U+FFFD stands for.
size_t CharacterLength(std::string_view rest, size_t& bad) {
    const auto byte = [&](size_t i) { return uint8_t(rest[i]); };
    const uint8_t first = byte(0);
    bad = 1;
    if (first < 0x80) return 1;
    if (first < 0xC2 || first > 0xF4) return 0;
    const size_t length = first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
    // The second byte rules out overlong forms, surrogates and what lies beyond U+10FFFF.
    const uint8_t low = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
    const uint8_t high = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
    for (; bad < length; ++bad) {
        if (bad >= rest.size()) return 0;
        if (byte(bad) < (bad == 1 ? low : 0x80) || byte(bad) > (bad == 1 ? high : 0xBF)) return 0;
    }
    return length;
}

/// The number of bytes from the start that are valid as they are.
size_t ValidPrefix(std::string_view bytes) {
    size_t at = 0, bad = 0;
    while (at < bytes.size()) {
        const size_t length = CharacterLength(bytes.substr(at), bad);
        if (!length) break;
        at += length;
    }
    return at;
}

/// Most texts are, and it shows quickly.
bool IsAscii(std::string_view bytes) {
    uint64_t all = 0;
    const auto takeEight = [&](size_t at) {
        uint64_t eight;
        std::memcpy(&eight, bytes.data() + at, sizeof eight);
        all |= eight;
    };
    if (bytes.size() < 8) {
        for (const char c : bytes) all |= uint8_t(c);
    } else {
        for (size_t at = 0; at + 8 < bytes.size(); at += 8) takeEight(at);
        takeEight(bytes.size() - 8);
    }
    return !(all & 0x8080808080808080u);
}

/// "F2" or "000000".
std::string WithPlaces(const Details::FormatArgument& argument, std::string_view places) {
    if (places.size() == 2 && places[0] == 'F') {
        char number[400];  // enough for any double
        return {number, size_t(std::snprintf(number, sizeof number, "%.*f", places[1] - '0', argument.number))};
    }
    std::string digits = argument.text;
    const size_t sign = digits.starts_with('-');
    if (digits.size() - sign < places.size()) digits.insert(sign, places.size() - (digits.size() - sign), '0');
    return digits;
}

}  // namespace

bool IsValidUtf8(std::string_view bytes) { return IsAscii(bytes) || ValidPrefix(bytes) == bytes.size(); }

size_t Utf16Length(std::string_view text) {
    size_t units = 0;
    for (const char c : text) units += size_t((uint8_t(c) & 0xC0) != 0x80) + size_t(uint8_t(c) >= 0xF0);
    return units;
}

std::string ToUpperCase(std::string_view text) {
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::string capitals;
    for (size_t i = 0, bad = 0; i < text.size();) {
        const size_t length = std::max<size_t>(1, CharacterLength(text.substr(i), bad));
        if (length != 2) {  // scripts with small letters have one byte or two; the few beyond stay as they are
            const char c = text[i];
            capitals += length == 1 && c >= 'a' && c <= 'z' ? std::string(1, char(c - 'a' + 'A')) : std::string(text.substr(i, length));
        } else {
            const auto letter = wint_t((text[i] & 0x1F) << 6 | (text[i + 1] & 0x3F));
            const wint_t capital = unicode ? towupper_l(letter, unicode) : letter;
            const bool fits = capital >= 0x80 && capital < 0x800;
            capitals += char(0xC0 | (fits ? capital : letter) >> 6);
            capitals += char(0x80 | ((fits ? capital : letter) & 0x3F));
        }
        i += length;
    }
    return capitals;
}

std::string ToValidUtf8(std::string_view bytes) {
    if (IsAscii(bytes)) return std::string(bytes);
    std::string text;
    for (;;) {
        const size_t valid = ValidPrefix(bytes);
        text += bytes.substr(0, valid);
        bytes.remove_prefix(valid);
        if (bytes.empty()) return text;
        size_t bad = 0;
        CharacterLength(bytes, bad);
        text += "\xEF\xBF\xBD";
        bytes.remove_prefix(bad);
    }
}

std::string Details::FormatTexts(std::string_view pattern, std::span<const FormatArgument> args) {
    std::string text;
    for (size_t i = 0; i < pattern.size(); ++i) {
        const size_t index = pattern[i] == '{' && i + 2 < pattern.size() ? size_t(pattern[i + 1] - '0') : args.size();
        const size_t end = index < args.size() ? pattern.find('}', i) : pattern.npos;
        if (end == pattern.npos || (pattern[i + 2] != ':' && end != i + 2)) {
            text += pattern[i];
            continue;
        }
        text += end == i + 2 ? args[index].text : WithPlaces(args[index], pattern.substr(i + 3, end - i - 3));
        i = end;
    }
    return text;
}

}  // namespace Velmora
