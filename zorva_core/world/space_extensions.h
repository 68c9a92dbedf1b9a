#pragma once
#include <cstdlib>
#include "velmora/ecs/space.h"
#include "zorva_core/spaces/item_info.h"

namespace Zorva::SpaceExtensions {

/// The design of an item, whose id may come with a minus sign.
inline const Entity<ItemInfo>& Get(const Space<ItemInfo>& items, int32_t itemId) { return items[uint32_t(std::abs(int64_t{itemId}))]; }

}  // namespace Zorva::SpaceExtensions
