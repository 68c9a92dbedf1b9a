#pragma once
#include <vector>
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/world/arena.h"

/// What plain blows and super hits have in common.
namespace Zorva::AttackExtensions {

/// Wears a weapon that is about to hit. False when it is worn out already. If it is the player's and breaks by this, another one
/// takes its place when the blow is over.
bool WearWeapon(Arena& field, const Entity<Field>& owner, InventoryStack& weapon, uint16_t by);

/// The player's damage with such a weapon, which some food raises.
int32_t AddFoodBonus(const ZorvaWorld& world, const Weapon& weapon, int32_t damage);

/// The agent's other enemies, of whom a blow at the target may hurt some: those for whom `isReached` holds, in ascending id. The
/// list is used anew by the next call.
template <class F>
std::vector<Entity<Field>*>& FindBystanders(Arena& field, const Entity<Field>& agent, const Entity<Field>& target, F isReached) {
    thread_local std::vector<Entity<Field>*> found;
    found.clear();
    for (auto [other, enemy] : field.With(Field::enemy))
        if (&other != &agent && &other != &target && IsHostileTo(agent, other) && CanBeAttackTarget(other) && isReached(other))
            found.push_back(&other);
    return found;
}

}  // namespace Zorva::AttackExtensions
