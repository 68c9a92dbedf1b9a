#include "Game/scenes/arena/huds/shades.h"

#include "Game/scenes/arena/huds/letterbox.h"
#include "platform/paint/painter.h"

namespace Game {

void DrawBlockOut(Ui& ui, const ArenaBlockOut& flash) {
    if (const float part = flash.Part(ui.Time()); part > 0) ui.Cover("flash", Colour::White.Faded(part * part), false);
}

void DrawLetterbox(Ui& ui, const Letterbox& bars) {
    constexpr float height = 0.1f;  // of the screen
    const float part = bars.Part(ui.Time()), eased = part * part * (3 - 2 * part);
    if (part <= 0) return;
    ui.Backdrop("bars", [eased](Painter& painter, const Rect& screen) {
        const float high = screen.h * height * eased;
        painter.Box({screen.x, screen.y, screen.w, high}, Rgba(0x05060C));
        painter.Box({screen.x, screen.Bottom() - high, screen.w, high}, Rgba(0x05060C));
    });
}

}  // namespace Game
