#pragma once
#include <optional>

#include "Game/app/buffs.h"
#include "Game/items/tooltip.h"
#include "zorva_core/world/world.h"

/// What the box beside a thing tells: about stacks, perks, passes and effects.
namespace Game {

/// Where a stack is shown.
struct TipContext {
    bool isOwn = true;                        // only the player's own things are said to be broken
    const Entity<ShopInfo>* shop = nullptr;   // its ranges go before those of the item
    const Entity<BankInfo>* offer = nullptr;  // whose colour may differ from what is shown

    static TipContext ReadOnly() { return {.isOwn = false}; }
    static TipContext Shop(const Entity<ShopInfo>& info) { return {.isOwn = false, .shop = &info}; }
    static TipContext Bank(const Entity<BankInfo>& info) { return {.isOwn = false, .offer = &info}; }
};

/// Nothing for an item that does not exist.
std::optional<TooltipData> GetTooltipDataForStack(const InventoryStack& stack, const ZorvaWorld& world, const TipContext& context = {});
TooltipData GetTooltipDataForPerk(const Entity<PerkInfo>& perk, const ZorvaWorld& world);
/// "Slot: head"
Label GetPerkPartLine(PerkBodyPart part);
TooltipData GetTooltipDataForPassCard(PassCategory category, uint32_t tier);
TooltipData GetBuffTip(const BuffData& buff, const ZorvaWorld& world, std::string_view logo);

}  // namespace Game
