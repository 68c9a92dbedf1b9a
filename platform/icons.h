#pragma once
#include <string_view>

#include "platform/geometry.h"

namespace Platform {

class Painter;

/// The letter of the icon or picture font that stands for a sprite without a file: its whole name counts first, then its words, and its
/// group last. 0 if there is none.
char32_t IconLetter(std::string_view sprite);

/// A sprite's picture file, or what its name says, in the middle of a box.
void PaintIcon(Painter& painter, std::string_view sprite, const Rect& box, Rgba colour);

/// Two paints for a thing without a picture file, picked by its name.
struct Paints {
    Rgba major, minor;
};
Paints PaintsOf(std::string_view name);

}  // namespace Platform
