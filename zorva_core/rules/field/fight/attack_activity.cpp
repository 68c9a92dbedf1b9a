#include "zorva_core/rules/field/fight/attack_activity.h"
#include <algorithm>
#include <utility>
#include "velmora/geometry/fixed_area.h"
#include "velmora/random/random_extensions.h"
#include "zorva_core/rules/field/fight/blows.h"
#include "zorva_core/rules/field/fight/damage_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/player/equipment_rules.h"
#include "zorva_core/spaces/event.h"

namespace Zorva {
namespace {

using AttackExtensions::DealDamage, AttackExtensions::FindBystanders;

struct Blow {
    Fixed factor = Fixed::One;
    bool isCrit = false;
};

/// The player's luck and cunning. The bare hands have no luck, but all that is done by hand profits from stealth.
Blow Aim(Arena& field, const Entity<Field>& agent, const Entity<Field>& target, const AttackExtensions::Weapon& weapon) {
    auto& world = field.world;
    const WeaponStyle style = weapon.Design().style;
    Blow blow;
    if (weapon.stack.itemId != int(ItemId::Fist)) {
        const Fixed chance = Fixed::FromPercent(UserExtensions::GetPerkBonusForWeaponStyle(world, style));
        if (QXRandomExtensions::Chance(world.random[RandomId::PlayerPerk], chance)) blow = {2, true};
    }
    if (AttackExtensions::IsMeleeWeaponOrFist(style) && agent.Has(Field::stealth) && !target.Has(Field::agro))
        blow = {blow.factor * Fixed(1.5), true};
    if (blow.isCrit) world.events.Add(Event::criticalHit, {});
    return blow;
}

/// Nearer is harder: half the damage more at arm's length, a tenth at the end of the range, nothing beyond.
int32_t GetShotgunBonus(Fixed distance, Fixed range, int32_t damage) {
    constexpr Fixed nearby = 2;
    if (distance > range) return 0;
    const Fixed most = Fixed(damage) * Fixed(0.5), least = Fixed(damage) * Fixed(0.1);
    return int32_t(Fixed::Floor(Fixed::Lerp(most, least, Fixed::InverseLerp(nearby, range, distance)) + Fixed(0.05)));
}

/// Those nearest to the gun in a narrow cone.
void ScatterShot(Arena& field, const Entity<Field>& agent, const Entity<Field>& target, int32_t damage, const ItemInfo::Weapon& weapon,
                 bool isCrit) {
    constexpr Fixed halfAngle = 22.5;
    constexpr size_t most = 4;
    auto& hit = FindBystanders(field, agent, target, [&](const auto& other) {
        const auto there = FieldExtensions::Locate(agent, other);
        return there.distance <= weapon.range && Fixed::Abs(there.angle) <= halfAngle;
    });
    std::ranges::sort(hit, {}, [&](const auto* other) { return std::pair(FieldExtensions::DistanceTo(agent, *other), other->Id()); });
    for (size_t i = 0; i < std::min(hit.size(), most); ++i) {
        const Fixed distance = FieldExtensions::DistanceTo(agent, *hit[i]);
        DealDamage(field, agent, *hit[i], GetShotgunBonus(distance, weapon.range, damage), weapon, isCrit);
    }
}

/// All along the line of fire share one more hit.
void BurnLine(Arena& field, const Entity<Field>& agent, const Entity<Field>& target, int32_t damage, const ItemInfo::Weapon& weapon) {
    constexpr Fixed halfWidth = 0.75;
    constexpr size_t fewest = 4;
    const FixedPoint from = FieldExtensions::GetPosition(agent);
    const FixedPoint dir = (FieldExtensions::GetPosition(target) - from).Normalized();
    const Fixed halfLength = (weapon.range + Fixed::Half) / 2;
    const auto zone = FixedArea{{from + dir * halfLength, dir}, {halfWidth, halfLength}}.ToAid();
    const auto& hit =
        FindBystanders(field, agent, target, [&](const auto& other) { return zone.Contains(FieldExtensions::GetPosition(other)); });
    for (const auto* other : hit) DealDamage(field, agent, *other, damage / int32_t(std::max(hit.size(), fewest)), weapon, false);
}

void TakeCola(Entity<Field>& agent) {
    constexpr auto cola = uint32_t(ItemId::Cola);
    const bool isInBag = InventoryExtensions::GetItemCount(agent[Field::inventory], cola) != 0;
    InventoryExtensions::RemoveItemCount({agent, isInBag ? Field::inventory : Field::equipment}, cola, 1, SlotRunOrder::LastToFirst);
}

/// What the shot costs is spent on the air as well.
ActivityAction Hit(Arena& field, Entity<Field>& agent, const AttackExtensions::Weapon& weapon, InventoryStack& stack) {
    const auto& design = weapon.Design();
    if (const auto* charge = weapon.info.Get(ItemInfo::charge)) {
        if (stack.charge == 0) return ActivityAction::Cancel;
        stack = stack.WithCharge(uint16_t(stack.charge - std::min<uint32_t>(stack.charge, charge->bulletCost)));
    }
    auto& target = field[agent[Field::reference].target];
    const bool isHit = AttackExtensions::CanBeAttackTarget(target);
    field.world.events.Add(Event::attackStarted, {agent.Id(), isHit ? target.Id() : 0});
    if (design.style == WeaponStyle::ColaGun) TakeCola(agent);
    if (!isHit) return ActivityAction::Keep;
    if (weapon.info.Has(ItemInfo::durable) && !AttackExtensions::WearWeapon(field, agent, stack, 1)) return ActivityAction::Cancel;

    const bool isMe = &agent == &field.world.MyAgent();
    const Blow blow = isMe ? Aim(field, agent, target, weapon) : Blow();
    const int64_t force = isMe ? AttackExtensions::AddFoodBonus(field.world, weapon, stack.damage) : stack.damage;
    int32_t damage = int32_t((blow.factor * force).raw / Fixed::Unit);
    if (design.style == WeaponStyle::Shotgun) {
        ScatterShot(field, agent, target, damage, design, blow.isCrit);
        damage += GetShotgunBonus(FieldExtensions::DistanceTo(agent, target), design.range, damage);
    } else if (design.style == WeaponStyle::BFG) {
        BurnLine(field, agent, target, damage, design);
    }
    damage = AttackExtensions::DecreaseDamageByProtection(field, target, weapon.info, damage);
    DealDamage(field, agent, target, damage, design, blow.isCrit);
    return ActivityAction::Keep;
}

}  // namespace

ActivityAction Activities::Attack(Arena& field, Entity<Field>& agent, Tick started) {
    const auto weapon = AttackExtensions::GetWeapon(field, agent);
    if (!weapon) return ActivityAction::Cancel;
    const auto& design = weapon.Design();
    if (field.Now() >= started + design.ticks) return ActivityAction::Finish;
    if (field.Now() != started + design.delay) return ActivityAction::Keep;

    InventoryStack stack = weapon.stack;
    const ActivityAction action = Hit(field, agent, weapon, stack);
    weapon.Keep(field.world, stack);
    if (!AttackExtensions::IsMeleeWeaponOrFist(design.style) && &agent == &field.world.MyAgent()) agent.Ensure(Field::loud);
    return action;
}

}  // namespace Zorva
