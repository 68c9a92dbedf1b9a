#include "zorva_core/rules/player/equipment_rules.h"
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::UserExtensions {
namespace {

/// The design of what he wears there; of nothing when it is worn out.
const Entity<ItemInfo>& GetWorn(const ZorvaWorld& world, EquipSlotIndex part) {
    const InventoryStack& stack = world.me()[User::equipment][size_t(part)];
    return world.refs.ItemOf(stack.IsEmpty() || stack.durability == 0 ? InventoryStack() : stack);
}

}  // namespace

uint32_t GetReloadBonus(const ZorvaWorld& world) {
    uint32_t percent = 0;
    for (const auto part :
         {EquipSlotIndex::Visor, EquipSlotIndex::Jacket, EquipSlotIndex::Gloves, EquipSlotIndex::Pants, EquipSlotIndex::Boots})
        percent += GetWorn(world, part)[ItemInfo::decreaseReloadBonus].percent;
    return percent;
}

uint32_t GetBootsSpeed(const ZorvaWorld& world) { return GetWorn(world, EquipSlotIndex::Boots)[ItemInfo::speed].bonus; }

int32_t GetPerkBonusForWeaponStyle(const ZorvaWorld& world, WeaponStyle style) {
    const auto bonus = [&](PerkBonusType type) { return PerkExtensions::GetPassiveBonus(world, type); };
    switch (style) {
        case WeaponStyle::Fists:
        case WeaponStyle::Bat:
        case WeaponStyle::Knife:
        case WeaponStyle::Sword:
        case WeaponStyle::Knuckles: return bonus(PerkBonusType::Melee);
        case WeaponStyle::Pistol: return bonus(PerkBonusType::Pistol);
        case WeaponStyle::Rifle: return bonus(PerkBonusType::Rifle);
        case WeaponStyle::Shotgun: return bonus(PerkBonusType::Shotgun);
        case WeaponStyle::SMG: return bonus(PerkBonusType::SMG);
        case WeaponStyle::Sniper: return bonus(PerkBonusType::Sniper);
        default: return 0;
    }
}

}  // namespace Zorva::UserExtensions
