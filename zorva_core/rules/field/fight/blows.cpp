/*
 * Raises the player's melee damage by his food bonus and wears weapons down, both in whole numbers
 * kept within their type.
 */
#include "zorva_core/rules/field/fight/blows.h"
#include <algorithm>
#include <limits>
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/user.h"

namespace Zorva::AttackExtensions {

int32_t AddFoodBonus(const ZorvaWorld& world, const Weapon& weapon, int32_t damage) {
    const bool isFed = weapon.stack.itemId != int(ItemId::Fist) && IsMeleeWeapon(weapon.Design().style);
    const int64_t percent = isFed ? PerkExtensions::GetFoodBonus(world.me(), BonusType::Melee) : 0;
    // The product is formed in 64 bits, so it cannot overflow. 33 with 10 percent gives 3630 /
    // 100, cut to 36.
    return int32_t(std::min<int64_t>(int64_t{damage} * (100 + percent) / 100, std::numeric_limits<int32_t>::max()));
}

bool WearWeapon(Arena& field, const Entity<Field>& owner, InventoryStack& weapon, uint16_t by) {
    if (weapon.durability == 0) return false;
    // Wear stops at 0 instead of wrapping round: 3 less 5 leaves 0. The blow that breaks the
    // weapon still returns true; the next one is refused above, so a break is reported once.
    weapon = weapon.WithDurability(uint16_t(weapon.durability - std::min(weapon.durability, by)));
    if (weapon.durability == 0 && weapon.itemId != int(ItemId::Fist) && &owner == &field.world.MyAgent()) {
        field.world.events.Add(Event::equipBroken, {uint32_t(weapon.itemId)});
        field.world.me().Ensure(User::weaponExchange);
    }
    return true;
}

}  // namespace Zorva::AttackExtensions
