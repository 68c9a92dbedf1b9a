#include "Game/assets/palette_color.h"

#include "Game/assets/colors.h"
#include "velmora/logs.h"
#include "velmora/text.h"

namespace Game {

PaletteColor Colors::Get(int index) {
    if (index > 0 && size_t(index) < std::size(palette)) return palette[index];
    Velmora::Tracer::TraceError(Velmora::Format("Color {0} not found", index));
    return {};
}

}  // namespace Game
