#pragma once
#include <vector>

#include "Game/names.h"

namespace Game {

/// What the box beside a thing tells about it while a finger rests there. Its texts last until the next frame, so it is made anew in each
/// pass:
///
///     if (auto tip = ui.Tip())
///         if (const auto data = GetTooltipDataForStack(stack, world)) Draw(ui, *data);
struct TooltipData {
    struct Stat {
        std::string_view key;
        Label line;
    };
    Label title, category, tier, rarity, body, broken;
    std::string_view logo;    // a sprite
    std::vector<Stat> stats;  // in the order in which they are shown
};
void Draw(Ui& ui, const TooltipData& data);

}  // namespace Game
