#include "Game/scenes/arena/huds/shades.h"

#include <cmath>

#include "Game/scenes/arena/arena_scene.h"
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

}  // namespace Game
