#include "Game/scenes/arena/huds/shades.h"

#include <cmath>

#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/huds/letterbox.h"
#include "platform/paint/painter.h"
#include "zorva_core/spaces/perk_info.h"

namespace Game {

void DrawPerkUse(Ui& ui, const ArenaScenePresenter& arena) {
    const auto& me = *arena.myAgent;
    const auto& [type, startedTick] = me[Field::activity];
    if (type < ActivityType::CastStun || type > ActivityType::CastShield) return;
    const auto& cast = arena.world.refs.perks[me[Field::activePerkData].perk][PerkInfo::cast];
    const float ticks = float(arena.world.currentTick - startedTick) - arena.flow.core.time().clientRestFrac;
    const float part = (ticks - float(cast.delay)) / std::max(float(cast.duration) - float(cast.delay), 1.f);
    if (part > 0 && part < 1) ui.Alarm("perk", Rgba(0x12B8A0, 0.6f * std::sin(part * 3.1416f)));
}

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
