#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/paint/geometry.h"

namespace Platform {

/// One rendered letter: a mask of coverage bytes in the pool of `Fonts`.
struct Glyph {
    uint32_t pixels = 0;
    int16_t width = 0, height = 0, left = 0, top = 0;
    float advance = 0;
};

enum class Face : uint8_t {
    Regular,
    Bold,
    Icons,
    Pictures,
    Solid,
    Title
};  // Solid: a picture with its holes filled; Title: bold and slanted

/// A text laid out in pixels, shared by everyone who shows the same words in the same width.
struct TextBlock {
    struct Placed {
        Glyph glyph;
        int32_t x, y;
        Rgba colour;  // transparent: the colour that the text is painted in
    };
    struct Stroke {
        int32_t x, y, width;
        Rgba colour;
    };
    /// A part of a line that can be tapped.
    struct Link {
        std::string word;  // that its mark names
        Rect box;
    };
    std::vector<Placed> glyphs;
    std::vector<Stroke> strokes;  // through what is struck out, and under links
    std::vector<Link> links;
    uint64_t key = 0;
    float width = 0, height = 0, longestWord = 0;
    int right = 0;  // where its letters end: beyond `width` if a line does not begin at the left
    int lines = 0;
    bool isCut = false, isBroken = false;  // words are left out; a word had to go on in the next line
};

struct TextAsk {
    std::string_view text;
    float pixels = 16;
    Face face = Face::Regular;
    bool hasMarks = false;
    float width = 1e9f;  // where lines break
    int maxLines = 99;
    float align = 0;  // 0 left, 0.5 centre, 1 right
    int turn = 0;     // of each letter about its middle, in degrees clockwise
    Rgba linkColour = {};
};

/// Turns text into glyphs, with a second font for what the first one lacks. Texts are kept until `Trim`.
class Fonts {
public:
    Fonts();
    ~Fonts();
    const TextBlock& Layout(const TextAsk& ask);
    const uint8_t* Pixels(const Glyph& glyph) const { return _pool.data() + glyph.pixels; }
    /// Whether any font has the letter.
    bool HasGlyph(char32_t letter) const;
    /// Between frames, once the last one is whole: if there are too many texts, those go that nobody asks for in the next one. True when
    /// it is so. The last frame's stay until then.
    bool Trim();

private:
    friend class TextSetter;
    struct Library;
    const Glyph& Get(char32_t letter, int pixels, Face face, int quarter, int turn = 0);

    std::unique_ptr<Library> _library;
    std::vector<uint8_t> _pool;
    std::unordered_map<uint64_t, Glyph> _glyphs;
    std::unordered_map<uint64_t, TextBlock> _blocks, _oldBlocks;
};

/// The letter at `at`, which moves past it.
char32_t NextLetter(std::string_view text, size_t& at);
/// Appends a letter as UTF-8.
void AppendLetter(std::string& text, char32_t letter);

}  // namespace Platform
