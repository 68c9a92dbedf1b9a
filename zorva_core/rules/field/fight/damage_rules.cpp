/*
 * Turns hits into lost health. DealDamage only leaves an entity with the damage and a reference to
 * the victim; Interrupt and Apply later work on these entities and look the victim up by its id.
 * SumArmor keeps the armour in the victim's stats, from which Apply reads it, so it must have run
 * for a change of equipment to count. Apply also wears the armour and notes the killer.
 */
#include "zorva_core/rules/field/fight/damage_rules.h"
#include <algorithm>
#include <limits>
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/vital_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/mob_info.h"

namespace Zorva {
namespace {

// Both ends are included, and the loops rely on all slots between them holding armour.
constexpr auto firstArmor = size_t(EquipSlotIndex::Visor), lastArmor = size_t(EquipSlotIndex::Boots);

/// Every hit wears all that one has on, whatever it does.
void WearArmor(Arena& field, Entity<Field>& agent) {
    const auto bag = Bag(agent, Field::equipment);
    // The bag may have fewer slots than there are kinds of armour, so its size is a limit too.
    for (size_t slot = firstArmor; slot <= lastArmor && slot < bag.Size(); ++slot) {
        const InventoryStack stack = bag[slot];
        if (stack.IsEmpty() || stack.durability == 0) continue;
        bag.Set(slot, stack.WithDurability(stack.durability - 1));
        // The stack is a copy from before the hit, so 1 means that the piece has just come to 0.
        // Pieces at 0 are skipped above, which keeps the event from being repeated.
        const bool isBroken = stack.durability == 1 && stack.itemId != int(ItemId::Fist);
        if (isBroken && &agent == &field.world.MyAgent()) field.world.events.Add(Event::equipBroken, {uint32_t(stack.itemId)});
    }
}

}  // namespace

void AttackExtensions::DealDamage(Arena& field, const Entity<Field>& target, const Field::Damage& hit) {
    field.Create().Set(Field::reference, {target.Id()}).Set(Field::damage, hit);
}

void AttackExtensions::DealDamage(Arena& field, const Entity<Field>& source, const Entity<Field>& target, int32_t damage,
                                  const ItemInfo::Weapon& weapon, bool isCrit) {
    // A negative damage would become a huge unsigned number, so it is raised to 0 first.
    DealDamage(field, target, {source.Id(), uint32_t(std::max(damage, 0)), weapon.pierce, DamageReason::FromWeapon, isCrit});
}

WeaponCause AttackExtensions::GetProtection(const Arena& field, const Entity<Field>& target) {
    return FieldExtensions::GetMobInfo(field, target)[MobInfo::protection].cause;
}

bool AttackExtensions::CanDecreaseDamageByProtection(const Arena& field, const Entity<Field>& target, const Entity<ItemInfo>& weapon) {
    const WeaponCause protection = GetProtection(field, target);
    // Kinetic as protection halves nothing. Any other kind halves whatever differs from it, items
    // without a weapon part included.
    if (protection == WeaponCause::Kinetic) return false;
    return !weapon.Has(ItemInfo::weapon) || weapon[ItemInfo::weapon].cause != protection;
}

int32_t AttackExtensions::DecreaseDamageByProtection(const Arena& field, const Entity<Field>& target, const Entity<ItemInfo>& weapon,
                                                     int32_t damage) {
    // Whole numbers: 25 becomes 12, and 1 becomes 0.
    return CanDecreaseDamageByProtection(field, target, weapon) ? damage / 2 : damage;
}

// Armour lessens a hit but never takes it all by the formula alone: 100 against 250 with a pierce
// of 1 gives 100000 / 1250 = 80. A larger pierce lets the armour count for more, and with 0 the
// hit stays whole. Fractions are cut off, so small hits can end at 0.
uint32_t AttackExtensions::GetLoss(const Field::Damage& hit, uint32_t armor) {
    const Fixed loss = Fixed(int64_t{hit.amount} * 1000) / (Fixed(1000) + Fixed(armor) * hit.pierce);
    return uint32_t(std::clamp<int64_t>(loss.raw / Fixed::Unit, 0, hit.amount));
}

EntityAction DamageRules::SumArmor(Arena& field, Entity<Field>& agent, const Stats& stats, const Inventory& equipment) {
    if (equipment.Size() <= lastArmor) return EntityAction::Keep;
    const bool isMe = &agent == &field.world.MyAgent();
    // The food bonus counts even for a player who wears nothing.
    uint32_t armor = isMe ? PerkExtensions::GetFoodBonus(field.world.me(), BonusType::Armor) : 0;
    // Worn-out pieces stay in their slots but protect no more.
    for (size_t slot = firstArmor; slot <= lastArmor; ++slot)
        if (equipment[slot].durability != 0) armor += equipment[slot].armor;
    if (stats.armor != armor) agent.Edit(Field::stats)->armor = armor;
    return EntityAction::Keep;
}

EntityAction DamageRules::Interrupt(Arena& field, Entity<Field>&, const Field::Damage&, const Field::Reference& victim) {
    auto& target = field[victim.target];
    // Dropping the hit here spares Apply a victim that no longer exists.
    if (!target) return EntityAction::DropEntity;
    if (!target.Has(Field::activity)) return EntityAction::Keep;
    const ActivityType activity = target[Field::activity].type;
    if (activity == ActivityType::Backup) target.Remove(Field::progress);
    if (activity == ActivityType::Loot || activity == ActivityType::Unlock || activity == ActivityType::Backup ||
        AgentExtensions::IsEmotion(activity))
        AgentExtensions::StopActivity(target);
    return EntityAction::Keep;
}

EntityAction DamageRules::Apply(Arena& field, Entity<Field>&, const Field::Damage& hit, const Field::Reference& victim) {
    auto& target = field[victim.target];
    if (!target.Has(Field::health)) return EntityAction::Keep;
    // This armour was summed before the hit, so a piece that breaks by it below still protects
    // against it.
    const uint32_t loss = AttackExtensions::GetLoss(hit, target[Field::stats].armor);
    const bool wasAlive = target[Field::health].val > 0;
    const DamageInfo info{.reason = hit.reason, .fromEntity = field[hit.source], .toEntity = target};
    // The loss is capped before the sign changes, as a larger one would not fit into a signed
    // number.
    AgentExtensions::Damage(field, target, -int32_t(std::min(loss, uint32_t(std::numeric_limits<int32_t>::max()))), info, hit.isCrit);
    WearArmor(field, target);
    // Only the hit that takes health from above 0 to below 1 names the killer; later hits on the
    // same victim do not replace him.
    if (wasAlive && target[Field::health].val < 1) target.Set(Field::killer, {hit.source});
    return EntityAction::Keep;
}

}  // namespace Zorva
