/*
 * Finds out what an agent fights with and makes new weapon stacks. GetWeapon returns a copy of the
 * stack together with its slot and design, with the fists standing in where needed; a blow wears
 * the copy, and Keep writes it back. GetWeaponInfo gives the design alone, by slightly different
 * rules.
 */
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::AttackExtensions {

void Weapon::Keep(ZorvaWorld& world, const InventoryStack& worn) const {
    // If the fists stood in for a broken weapon, the item ids differ and the slot stays as it was.
    // The same holds if another item has been put there since.
    if (worn != stack && slot.Stack().itemId == worn.itemId) Bag(world, slot.Container()).Set(slot.Index(), worn);
}

Weapon GetWeapon(const ZorvaRefsWorld& refs, const InventorySlot& slot, WeaponGetContext context) {
    if (!slot) return {};
    const InventoryStack& held = slot.Stack();
    const bool isBroken = refs.items[uint32_t(held.itemId)].Has(ItemInfo::weapon, ItemInfo::durable) && held.durability == 0;
    // Outside battle a broken weapon is returned as it is; an empty hand means fists in either
    // context.
    const bool isBare = held.itemId == 0 || (context == WeaponGetContext::Battle && isBroken);
    const InventoryStack& stack = isBare ? refs.fistsStack : held;
    const auto& info = refs.items[uint32_t(stack.itemId)];
    if (!info.Has(ItemInfo::weapon)) return {};
    return {slot, stack, info};
}

Weapon GetWeapon(const Arena& field, const Entity<Field>& agent, WeaponGetContext context) {
    return GetWeapon(field.world.refs, {agent, Field::equipment, uint32_t(EquipSlotIndex::Weapon)}, context);
}

const Entity<ItemInfo>& GetWeaponInfo(const Arena& field, const Entity<Field>& agent, WeaponGetContext context) {
    const auto& items = field.world.refs.items;
    const auto& equipment = agent[Field::equipment];
    if (equipment.Size() == 0) return Entity<ItemInfo>::Nobody();
    const InventoryStack& stack = equipment[size_t(EquipSlotIndex::Weapon)];
    const auto& fists = items[uint32_t(ItemId::Fist)];
    const auto& weapon = stack.itemId ? items[uint32_t(stack.itemId)] : fists;
    // Does not ask whether the item is a weapon. In battle a worn-out item of another sort gives
    // the fists here, while GetWeapon returns nothing for it.
    const bool isBroken = weapon.Has(ItemInfo::durable) && stack.durability == 0;
    return context == WeaponGetContext::Battle && isBroken ? fists : weapon;
}

bool IsDamageConst(const Entity<ItemInfo>& item) {
    const auto* damage = item.Get(ItemInfo::damage);
    return damage && damage->min == damage->max;
}

InventoryStack CreateWeaponStack(ZorvaWorld& world, uint32_t itemId) {
    return CreateWeaponStack(world, itemId, uint16_t(world.refs.items[itemId][ItemInfo::damage].med));
}

InventoryStack CreateWeaponStack(ZorvaWorld& world, uint32_t itemId, uint16_t damage) {
    InventoryStack stack{.itemId = int16_t(itemId), .count = 1};
    const auto& item = world.refs.items[itemId];
    // An unknown item keeps its id and count and draws no colour, so the random stream does not
    // move.
    if (!item) return stack;
    stack.charge = uint16_t(item[ItemInfo::charge].capacity);
    stack.damage = damage;
    stack.durability = uint16_t(item[ItemInfo::durable].durability);
    stack.color = world.refs.paintRoller.RollColor(world.random[RandomId::Item], item);
    return stack;
}

}  // namespace Zorva::AttackExtensions
