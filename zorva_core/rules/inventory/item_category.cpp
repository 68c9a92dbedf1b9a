/*
 * Sorts an item into one category by testing its id and then its components in a fixed order. The
 * first match wins, so for an item with several of these components the order decides, and moving
 * a line changes its category. Two small helpers translate weapon styles and perk parts; the part
 * of a real perk is read from the refs, not from the item.
 */
#include "zorva_core/rules/inventory/item_category.h"

#include <optional>

#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/perk_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::ItemInfoExtensions {
namespace {

std::optional<ItemCategory> CategoryOf(WeaponStyle style) {
    switch (style) {
        case WeaponStyle::Fists:
        case WeaponStyle::Bat:
        case WeaponStyle::Knife:
        case WeaponStyle::Sword:
        case WeaponStyle::Knuckles: return ItemCategory::Melee;
        case WeaponStyle::Pistol: return ItemCategory::Pistol;
        case WeaponStyle::Rifle: return ItemCategory::Rifle;
        case WeaponStyle::Shotgun: return ItemCategory::Shotgun;
        case WeaponStyle::SMG: return ItemCategory::Smg;
        case WeaponStyle::Sniper: return ItemCategory::Sniper;
        case WeaponStyle::BFG: return ItemCategory::BFG;
        case WeaponStyle::ColaGun: return ItemCategory::ColaGun;
    }
    // A style without a case gives no category, and the item is then judged by its other
    // components.
    return {};
}

ItemCategory CategoryOf(PerkBodyPart part) { return part == PerkBodyPart::Active ? ItemCategory::PerkActive : ItemCategory::PerkPassive; }

}  // namespace

ItemCategory GetItemCategory(const Entity<ItemInfo>& info, const ZorvaRefsWorld& refs) {
    if (info.Id() >= uint32_t(ItemId::Creds) && info.Id() <= uint32_t(ItemId::Tokens)) return ItemCategory::Money;
    if (const auto* weapon = info.Get(ItemInfo::weapon))
        if (const auto category = CategoryOf(weapon->style)) return *category;
    if (info.Has(ItemInfo::dress)) return ItemCategory::Dress;
    if (info.Has(ItemInfo::paint)) return ItemCategory::Paint;
    if (info.Has(ItemInfo::voucher)) return ItemCategory::Voucher;
    if (const auto* part = refs.perks[info[ItemInfo::perk].perk].Get(PerkInfo::part)) return CategoryOf(part->val);
    // Tested before food, so a drug that is eaten or drunk is still Pharm.
    if (info.Has(ItemInfo::drug)) return ItemCategory::Pharm;
    const auto* consumable = info.Get(ItemInfo::consumable);
    if (consumable && (consumable->action == ConsumeAction::Eat || consumable->action == ConsumeAction::Drink)) return ItemCategory::Food;
    // A fake perk gets the same category as a real one with that part.
    if (const auto* fake = info.Get(ItemInfo::fakePerk)) return CategoryOf(fake->val);
    return info[ItemInfo::logo].val == ItemLogo::Resource ? ItemCategory::Resource : ItemCategory::Other;
}

}  // namespace Zorva::ItemInfoExtensions
