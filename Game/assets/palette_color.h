#pragma once
#include <string_view>

#include "platform/paint/geometry.h"

namespace Game {

/// A colour of the palette: `{.colour = Colors::Text::Red}`. Design data and toasts name colours by index, and texts by `hex`.
struct PaletteColor {
    int index = 0;
    Platform::Rgba colour;
    std::string_view hex;

    constexpr operator Platform::Rgba() const { return colour; }
};

namespace Colors {

/// An index that the palette lacks gives a colour that cannot be seen, and an error in the log.
PaletteColor Get(int index);

}  // namespace Colors
}  // namespace Game
