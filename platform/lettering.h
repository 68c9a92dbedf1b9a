#pragma once
#include "platform/element.h"
#include "platform/fonts.h"

namespace Platform {

/// The colours of words.
namespace Ink {
inline constexpr Rgba words{0xFFF0E1}, quiet{0xA3BAB4}, faint{0x6E8780}, accent{0x85F0D1}, onAccent{0x0D1A17}, warm{0xFFC67B},
    bad{0xFF9D8E};
}

/// How the words of a title, text or note are set: it depends on where they stand.
struct Lettering {
    float size;
    Face face = Face::Regular;
    float align = 0;
    bool isOutlined = false;
    Rgba colour = Ink::words;
};
Lettering LetteringOf(const Drawing& drawing, const Element& element);

}  // namespace Platform
