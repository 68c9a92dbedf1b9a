#pragma once
#include "velmora/ecs/entity.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

namespace Zorva {

class ZorvaRefsWorld;

namespace ItemInfoExtensions {

/// What the player is told an item is.
ItemCategory GetItemCategory(const Velmora::Entity<ItemInfo>& info, const ZorvaRefsWorld& refs);

}  // namespace ItemInfoExtensions
}  // namespace Zorva
