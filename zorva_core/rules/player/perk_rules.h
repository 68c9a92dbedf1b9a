#pragma once
#include <optional>
#include "velmora/fixed.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"
#include "zorva_core/world/world.h"

/// What the player knows of perks, which ones he carries, and what they give him; food beside them.
namespace Zorva::PerkExtensions {

/// Active perks are cast, all others work by themselves.
PerkType GetPerkType(PerkBodyPart part);
/// The component with the slots of that part. A slot without a perk holds 0.
Kind<User, Perks> GetPerksComp(PerkBodyPart part);
std::optional<size_t> FindEmptySlotIndex(const Perks& perks);
uint32_t GetActivePerkFromSlot(const Entity<User>& user, uint32_t slot);
/// Whether he carries it; learned alone does not count.
bool HasPerk(const ZorvaWorld& world, uint32_t perkId);
/// The player's level at which the slot opens, or -1 when there is no such slot.
int32_t GetPerkSlotOpenLevelFor(PerkBodyPart part, size_t index);

/// What a perk is worth at a level. At level 0 it is not learned and gives nothing.
struct PerkData {
    int32_t level = 0;
    Fixed parameter, distance;
    int32_t duration = 0;
};
PerkData GetPerkData(const Entity<PerkInfo>& perk, int32_t level);
/// At the level to which the player has learned it.
PerkData GetPerkData(const ZorvaWorld& world, uint32_t perkId);

/// The sum over the perks that are implanted, each at the level to which it was learned.
int32_t GetPassiveBonus(const ZorvaWorld& world, PerkBonusType bonus);
uint32_t GetFoodBonus(const Entity<User>& user, BonusType type);
/// Slots that the inventory has more for a while.
uint32_t GetLiftBonus(const Entity<User>& user);

}  // namespace Zorva::PerkExtensions
