#include "zorva_core/ops/admin_ops.h"
#include "velmora/ecs/structured.h"
#include "zorva_core/rules/inventory/drag_utils.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/world/known_ids.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {

void ZorvaCoreAdminOps::SetItem(const InventorySlot& slot, int32_t itemId, uint32_t count) {
    const BagView& bag = slot.Container();
    Write(Input::adminSetItem, DragUtils::GetTarget(bag), DragUtils::GetInventoryCode(bag), slot.Index(), itemId, count);
}

void ZorvaCoreAdminOps::ChangeSpeed(int32_t delta) {
    world.refs.mobs.Ensure(playerMob).Edit(MobInfo::stats)->speed += Fixed::FromPercent(5) * delta;
}

void ZorvaCoreDebugOps::SetBackupChance(uint32_t percent) { _refs.glob.Set(GlobInfo::backup, {percent}); }

std::string AdminExtensions::ToJson(const Entity<Field>& entity) {
    if (!entity) return "";
    SkarnJsonWriteStream out;
    WriteEntity(out, entity);
    return out.ToString();
}

}  // namespace Zorva
