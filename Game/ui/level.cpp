#include "Game/ui/level.h"

#include "Game/ui/ratio.h"
#include "zorva_core/spaces/level_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Game {

LevelProgress GetLevelProgress(const ZorvaWorld& world, uint32_t lost) {
    const auto [xp, level] = world.me()[User::growth];
    const auto* now = world.refs.levels[level].Get(LevelInfo::level);
    const auto* next = world.refs.levels[level + 1].Get(LevelInfo::level);
    if (!now || !next || next->xp <= now->xp) return {level};
    // After an update of the design data, he may have less than his level begins with.
    const int64_t done = int64_t{xp} - lost - now->xp;
    return {level, uint32_t(std::max<int64_t>(done, 0)), next->xp - now->xp};
}

void DrawLevel(Ui& ui, const ZorvaWorld& world) {
    if (!world.me().Has(User::growth)) return;
    const LevelProgress progress = GetLevelProgress(world);
    const Term level = Tr("ui.level", progress.level);
    const Label text = progress.hasNext() ? FormatLabel("{0}    {1} / {2}", {level, progress.done, progress.all}) : level.text;
    ui.Bar("experience", Ratio(progress.done, progress.all), text, {.colour = Colour::Warm, .icon = "ui_experience"});
}

}  // namespace Game
