#include "zorva_core/world/scripted_stack.h"
#include <algorithm>
#include "velmora/text.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/inventory_stack_extensions.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {

ScriptedStack::ScriptedStack(const ZorvaRefsWorld& refs, Script::Registry& registry, SkarnReadStream& stream) : _refs(refs) {
    const InventoryStack named{.itemId = int16_t(stream.ReadILEB())};
    _item = &refs.ItemOf(named);
    if (!*_item) throw KeyNotFoundError(Format("Item with {0} not found", named.itemId));
    const uint8_t flags = stream.ReadU8();
    const auto read = [&](StackFlags flag) { return flags & uint8_t(flag) ? registry.ReadNode(stream) : nullptr; };
    _count = read(StackFlags::Count);
    _durability = read(StackFlags::Durabillity);
    _armor = read(StackFlags::Armor);
    _damage = read(StackFlags::Damage);
    _charge = read(StackFlags::Charge);
    _color = read(StackFlags::Color);
}

InventoryStack ScriptedStack::Eval(const Script::Context& context) const {
    const Entity<ItemInfo>& item = *_item;
    const auto eval = [&](const Script::NodePtr& node) { return Script::ToInt(node->Eval(context)); };
    const auto either = [&](const Script::NodePtr& node, uint32_t usual) { return node ? uint16_t(eval(node)) : uint16_t(usual); };
    const auto rolled = [&](const Script::NodePtr& node, const Roll* range) {
        if (!range) return uint16_t{0};
        if (node) return uint16_t(eval(node));
        return uint16_t(InventoryStackExtensions::Roll(context.Get<IQXRandom>(), range->min, range->med, range->max));
    };

    InventoryStack stack{.itemId = int16_t(item.Id())};
    stack.count = _count ? uint32_t(std::max(eval(_count), 0)) : 1;
    if (const auto* durable = item.Get(ItemInfo::durable)) stack.durability = either(_durability, durable->durability);
    stack.armor = rolled(_armor, item.Get(ItemInfo::armor));
    stack.damage = rolled(_damage, item.Get(ItemInfo::damage));
    if (const auto* charge = item.Get(ItemInfo::charge)) stack.charge = either(_charge, charge->capacity);
    if (item.Has(ItemInfo::armor) || item.Has(ItemInfo::weapon)) {
        constexpr int32_t fixedColors = 100;  // above it a colour is meant, up to it a group
        const int32_t color = _color ? eval(_color) : 0;
        stack.color = color > fixedColors ? uint16_t(color - fixedColors)
                                          : _refs.paintRoller.RollColor(context.Get<IQXRandom>(), item, ColorGroup(color));
    }
    stack.isUnidentified = item.Has(ItemInfo::perk);
    return stack;
}

}  // namespace Zorva
