#pragma once
#include "velmora/ecs/entity.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

namespace Zorva {

/// Where a loss of health comes from. What does not apply is an entity that lacks everything.
struct DamageInfo {
    DamageReason reason = DamageReason::Other;
    const Entity<Field>& fromEntity = Entity<Field>::Nobody();
    const Entity<Field>& toEntity = Entity<Field>::Nobody();
    const Entity<ItemInfo>& itemInfo = Entity<ItemInfo>::Nobody();
};

struct HealInfo {
    HealReason reason = HealReason::Other;
    const Entity<ItemInfo>& itemInfo = Entity<ItemInfo>::Nobody();
};

}  // namespace Zorva
