#include "Game/ui/letterbox.h"

#include "platform/paint/painter.h"
#include "platform/ui/curve.h"

namespace Game {

void DrawLetterbox(Ui& ui, const Letterbox& bars) {
    constexpr float height = 0.1f;  // of the screen
    const float part = bars.Part(ui.Time()), eased = Curve::Smooth(part);
    if (part <= 0) return;
    ui.Backdrop("bars", [eased](Painter& painter, const Rect& screen) {
        const float high = screen.h * height * eased;
        painter.Box({screen.x, screen.y, screen.w, high}, Rgba(0x05060C));
        painter.Box({screen.x, screen.Bottom() - high, screen.w, high}, Rgba(0x05060C));
    });
}

}  // namespace Game
