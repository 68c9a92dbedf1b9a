#pragma once
#include <gmock/gmock.h>
#include <string>
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/rules/field/fight/damage_rules.h"
#include "zorva_core/rules/field_rule.h"
#include "zorva_core/spaces/perk.h"
#include "zorva_core/spaces/perk_info.h"

namespace Zorva {

/// A field to fight in: the player has his fists, and weapons can be put into his hand.
struct FightTest : FieldTest {
    static constexpr uint32_t weaponId = 5;
    Entity<ItemInfo>& weapon = refs.items.Ensure(weaponId);

    FightTest() {
        refs.items.Ensure(1000).Set(ItemInfo::weapon, {.range = 0.8, .ticks = 8, .delay = 4, .pierce = 12});
        refs.fistsStack = {.itemId = 1000, .count = 1, .damage = 8};
        refs.mobs.Ensure(2).Set(MobInfo::stats, {.speed = 1});
        agent.Set(Field::enemy, {Team::Player});
        me.Set(User::health, {1000, 1000});
    }
    void Take(const ItemInfo::Weapon& design, const InventoryStack& stack = {}) {
        weapon.Set(ItemInfo::weapon, design);
        InventoryStack taken = stack;
        taken.itemId = weaponId;
        taken.count = 1;
        me.Edit(User::equipment).Set(0, taken);
    }
    const InventoryStack& Held() const { return me[User::equipment][0]; }
    Entity<Field>& AddEnemy(Fixed x = 10, Fixed y = 12) {
        return AddMob().Set(Field::placement, {x, y, 0}).Set(Field::health, {1000, 1000});
    }
    int Lost(const Entity<Field>& somebody) const { return 1000 - somebody[Field::health].val; }
    /// Gives the player a perk of this value.
    void Learn(PerkBonusType bonus, int value) {
        refs.perks.Ensure(12).Set(PerkInfo::bonus, {bonus}).Set(PerkInfo::value, {{value}});
        world.perks.Ensure(12).Set(Perk::level, {1});
        me.Set(User::armPerks, {{12}});
    }
    /// Lets the hits that a test has dealt do what they do later in a tick.
    void Settle() {
        OnEach<DamageRules::Interrupt, Field::damage, Field::reference>(field, ZorvaEnviroment::Local)->Execute();
        OnEach<DamageRules::Apply, Field::damage, Field::reference>(field, ZorvaEnviroment::Local)->Execute();
    }
    template <class R>
    int CountOf(Kind<Event, R> kind) {
        int count = 0;
        for (const auto& event : world.events) count += event.Has(kind);
        return count;
    }
};

}  // namespace Zorva
