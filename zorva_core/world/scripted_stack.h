#pragma once
#include "velmora/ecs/entity.h"
#include "velmora/scripts/registry.h"
#include "zorva_core/items/inventory_stack.h"
#include "zorva_core/spaces/spaces.h"

namespace Zorva {

class ZorvaRefsWorld;

/// An item stack whose values are scripts. What has none is rolled as for a new item.
class ScriptedStack {
public:
    ScriptedStack(const ZorvaRefsWorld& refs, Script::Registry& registry, SkarnReadStream& stream);

    /// Evaluates and draws in the order count, durability, armor, damage, charge, colour. Empty if the item is gone.
    InventoryStack Eval(const Script::Context& context) const;

private:
    const ZorvaRefsWorld& _refs;
    const Entity<ItemInfo>* _item;
    Script::NodePtr _count, _durability, _armor, _damage, _charge, _color;  // null where the item decides
};

}  // namespace Zorva
