#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/spaces/perk.h"
#include "zorva_core/spaces/perk_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::PerkExtensions {

int32_t GetPassiveBonus(const ZorvaWorld& world, PerkBonusType bonus) {
    int32_t sum = 0;
    for (const auto part : {User::armPerks, User::bodyPerks, User::headPerks})
        for (const uint32_t id : world.me[part].slots) {
            const auto& perk = world.refs.perks[id];
            if (!perk.Has(PerkInfo::bonus) || perk[PerkInfo::bonus].val != bonus) continue;
            const Fixed value = EntryAt(perk[PerkInfo::value].values, world.perks[id][Perk::level].val - size_t{1});
            sum += int32_t(value.raw / Fixed::Unit);
        }
    return sum;
}

uint32_t GetFoodBonus(const Entity<User>& user, BonusType type) {
    const auto& bonus = user[User::foodBonus];
    return bonus.type == type ? bonus.value : 0;
}

uint32_t GetLiftBonus(const Entity<User>& user) { return user[User::liftBonus].value; }

}  // namespace Zorva::PerkExtensions
