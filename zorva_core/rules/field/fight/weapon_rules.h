#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/arena.h"

/// What agents fight with.
namespace Zorva::AttackExtensions {

constexpr bool IsFists(WeaponStyle style) { return style == WeaponStyle::Fists; }
constexpr bool IsMeleeWeaponOrFist(WeaponStyle style) { return style < WeaponStyle::Pistol; }
constexpr bool IsMeleeWeapon(WeaponStyle style) { return IsMeleeWeaponOrFist(style) && !IsFists(style); }

/// The weapon in an agent's hand, or the hand itself, as it is at this moment. Nothing at all when the hand holds what is no weapon.
struct Weapon {
    InventorySlot slot;    // from which it comes, also when the bare hands stand in for what is broken
    InventoryStack stack;  // a copy
    const Entity<ItemInfo>& info = Entity<ItemInfo>::Nobody();

    explicit operator bool() const { return info.Has(ItemInfo::weapon); }
    const ItemInfo::Weapon& Design() const { return info[ItemInfo::weapon]; }
    bool IsDischarged() const { return info.Has(ItemInfo::charge) && stack.charge == 0; }
    /// Neither broken nor empty.
    bool IsUseable() const { return !IsDischarged() && !(info.Has(ItemInfo::durable) && stack.durability == 0); }
    /// Puts what a blow has worn back into the agent's hand. The bare hands do not wear, and never take the place of what they
    /// stand in for.
    void Keep(ZorvaWorld& world, const InventoryStack& worn) const;
};

/// In battle a broken weapon is as good as none.
Weapon GetWeapon(const ZorvaRefsWorld& refs, const InventorySlot& slot, WeaponGetContext context);
Weapon GetWeapon(const Arena& field, const Entity<Field>& agent, WeaponGetContext context = WeaponGetContext::Battle);
/// The design alone. Who has no equipment has no weapon either, and the design need not be that of one.
const Entity<ItemInfo>& GetWeaponInfo(const Arena& field, const Entity<Field>& agent, WeaponGetContext context);

/// Whether all items of this kind hit equally hard.
bool IsDamageConst(const Entity<ItemInfo>& item);

/// A new weapon, fully charged and in good repair, in a colour drawn by chance. Its damage is the usual one.
InventoryStack CreateWeaponStack(ZorvaWorld& world, uint32_t itemId);
InventoryStack CreateWeaponStack(ZorvaWorld& world, uint32_t itemId, uint16_t damage);

}  // namespace Zorva::AttackExtensions
