#include "zorva_core/rules/player/perk_rules.h"
#include <algorithm>
#include "velmora/errors.h"
#include "velmora/text.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/perk.h"
#include "zorva_core/spaces/perk_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::PerkExtensions {

PerkType GetPerkType(PerkBodyPart part) { return GetPerksComp(part).slot == User::activePerks.slot ? PerkType::Active : PerkType::Passive; }

Kind<User, Perks> GetPerksComp(PerkBodyPart part) {
    switch (part) {
        case PerkBodyPart::Active: return User::activePerks;
        case PerkBodyPart::Arm: return User::armPerks;
        case PerkBodyPart::Body: return User::bodyPerks;
        case PerkBodyPart::Head: return User::headPerks;
    }
    throw InvalidOperationError(Format("Wrong perk part {0}", int(part)));
}

std::optional<size_t> FindEmptySlotIndex(const Perks& perks) {
    const auto empty = std::ranges::find(perks.slots, 0u);
    if (empty == perks.slots.end()) return std::nullopt;
    return size_t(empty - perks.slots.begin());
}

uint32_t GetActivePerkFromSlot(const Entity<User>& user, uint32_t slot) { return EntryAt(user[User::activePerks].slots, slot); }

bool HasPerk(const ZorvaWorld& world, uint32_t perkId) {
    const auto* part = world.refs.perks[perkId].Get(PerkInfo::part);
    return part && std::ranges::count(world.me()[GetPerksComp(part->val)].slots, perkId) > 0;
}

int32_t GetPerkSlotOpenLevelFor(PerkBodyPart part, size_t index) {
    const auto levels = UserExtensions::PerkLevels(part);
    return index < levels.size() ? int32_t(levels[index]) : -1;
}

PerkData GetPerkData(const Entity<PerkInfo>& perk, int32_t level) {
    const auto atLevel = [level](const auto& list) { return EntryAt(list, size_t(level) - 1); };
    if (level <= 0) return {.level = level};
    return {level, atLevel(perk[PerkInfo::value].values), atLevel(perk[PerkInfo::distance].values),
            int32_t(atLevel(perk[PerkInfo::duration].values))};
}

PerkData GetPerkData(const ZorvaWorld& world, uint32_t perkId) {
    return GetPerkData(world.refs.perks[perkId], world.perks[perkId][Perk::level].val);
}

int32_t GetPassiveBonus(const ZorvaWorld& world, PerkBonusType bonus) {
    int32_t sum = 0;
    for (const auto part : {User::armPerks, User::bodyPerks, User::headPerks})
        for (const uint32_t id : world.me()[part].slots) {
            const auto* given = world.refs.perks[id].Get(PerkInfo::bonus);
            if (given && given->val == bonus) sum += int32_t(GetPerkData(world, id).parameter.raw / Fixed::Unit);
        }
    return sum;
}

uint32_t GetFoodBonus(const Entity<User>& user, BonusType type) {
    const auto& bonus = user[User::foodBonus];
    return bonus.type == type ? bonus.value : 0;
}

uint32_t GetLiftBonus(const Entity<User>& user) { return user[User::liftBonus].value; }

}  // namespace Zorva::PerkExtensions
