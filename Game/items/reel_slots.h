#pragma once
#include <span>

#include "Game/items/tooltip_builder.h"
#include "Game/ui/reel.h"
#include "zorva_core/items/inventory_stack.h"

namespace Game {

/// What chance picks from: slots to look at, over which the light of a reel runs.
void DrawReelSlots(Ui& ui, Id id, const ZorvaWorld& world, const Reel& reel, std::span<const InventoryStack> stacks,
                   const TipContext& context = TipContext::ReadOnly(), const Style& style = {});

}  // namespace Game
