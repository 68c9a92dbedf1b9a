#include "zorva_core/rules/field/fight/super_hit_rules.h"
#include <algorithm>
#include <cmath>
#include "velmora/random/random_extensions.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/blows.h"
#include "zorva_core/rules/field/fight/damage_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/rules/player/equipment_rules.h"
#include "zorva_core/rules/player/perk_rules.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/tracker.h"

namespace Zorva::SuperHitExtensions {
namespace {

struct SuperHit {
    SuperHitType type;
    ActivityType activity;
    uint32_t blow, end;     // ticks after the start
    Fixed factor;           // of the weapon's damage
    size_t bystanders = 0;  // who are hit for the plain damage
    uint8_t stun = 0;       // ticks
};
constexpr SuperHit superHits[] = {
    {.type = SuperHitType::FastFists, .activity = ActivityType::CastSuperHitFastFists, .blow = 6, .end = 10, .factor = 2.5},
    {.type = SuperHitType::BatSmash, .activity = ActivityType::CastSuperHitBatSmash, .blow = 5, .end = 12, .factor = 2, .bystanders = 3},
    {.type = SuperHitType::KnifePuncture, .activity = ActivityType::CastSuperHitKnifePuncture, .blow = 5, .end = 11, .factor = 2.5},
    {.type = SuperHitType::ShockerStun, .activity = ActivityType::CastSuperHitShockerStun, .blow = 5, .end = 11, .factor = 1, .stun = 16},
};

const SuperHit* Find(const Entity<ItemInfo>& weapon) {
    const auto* found = std::ranges::find(superHits, weapon[ItemInfo::superHitType].type, &SuperHit::type);
    return found == std::end(superHits) ? nullptr : found;
}

/// The player rests for 100 ticks, or less: food and clothes can help.
void Rest(ZorvaWorld& world) {
    const auto shorten = [](float ticks, uint32_t percent) {
        return std::max(0.0f, std::floor(ticks * (1 - float(percent) / 100) + 0.0001f));
    };
    const float base = shorten(100, PerkExtensions::GetFoodBonus(world.me(), BonusType::SuperHitCdDecrease));
    world.me().Set(User::superHitBlock, {world.currentTick, uint8_t(shorten(base, UserExtensions::GetReloadBonus(world)))});
}

void Deal(Arena& field, const Entity<Field>& agent, const Entity<Field>& target, const AttackExtensions::Weapon& weapon, int32_t damage) {
    damage = AttackExtensions::AddFoodBonus(field.world, weapon, damage);
    damage = AttackExtensions::DecreaseDamageByProtection(field, target, weapon.info, damage);
    AttackExtensions::DealDamage(field, agent, target, damage, weapon.Design(), true);
}

/// A few of those who stand close in front of the agent.
void HitBystanders(Arena& field, const Entity<Field>& agent, const Entity<Field>& target, const AttackExtensions::Weapon& weapon,
                   size_t most) {
    constexpr Fixed reach = 1.5, halfAngle = 75;
    auto& near = AttackExtensions::FindBystanders(field, agent, target, [&](const auto& other) {
        const auto there = FieldExtensions::Locate(agent, other);
        return there.distance <= reach && Fixed::Abs(there.angle) <= halfAngle;
    });
    QXRandomExtensions::Shuffle(field.world.random[RandomId::SuperHit], near);
    for (size_t i = 0; i < std::min(near.size(), most); ++i) Deal(field, agent, *near[i], weapon, weapon.stack.damage);
}

/// Only a weapon that can wear out lands a super hit, and it wears twice as fast by it.
ActivityAction Hit(Arena& field, const Entity<Field>& agent, const Entity<Field>& target, const AttackExtensions::Weapon& weapon,
                   const SuperHit& hit) {
    const auto& me = field.world.MyAgent();
    if (&agent != &me || &target == &me || !weapon.info.Has(ItemInfo::durable)) return ActivityAction::Cancel;
    InventoryStack stack = weapon.stack;
    if (!AttackExtensions::WearWeapon(field, agent, stack, 2)) return ActivityAction::Cancel;
    weapon.Keep(field.world, stack);
    const auto damage = int32_t(Fixed::Floor(hit.factor * stack.damage));
    if (damage > 0) {
        Deal(field, agent, target, weapon, damage);
        field.world.events.Add(Event::criticalHit, {});
    }
    if (hit.bystanders) HitBystanders(field, agent, target, weapon, hit.bystanders);
    return ActivityAction::Keep;
}

}  // namespace

CanCastResult CanCastSuperHit(const Arena& field, const Entity<Field>& target) {
    using enum CanCastResult;
    const auto& me = field.world.me();
    const auto& agent = field.world.MyAgent();
    if (me.Has(User::superHitBlock)) return NotOk;
    if (!me.Has(User::location) || field.info.Has(FieldInfo::noShoot)) return NotBattleLoc;
    const auto weapon = AttackExtensions::GetWeapon(field, agent);
    const SuperHit* hit = weapon ? Find(weapon.info) : nullptr;
    if (!hit) return NotOk;
    if (target) {
        if (FieldExtensions::GetMobInfo(field, target).Has(MobInfo::flying)) return BadTarget;
        const bool isInReach = FieldExtensions::DistanceTo(agent, target) <= weapon.Design().range;
        if (!isInReach || !FieldExtensions::RaycastTo(field, agent, target, NavGridLayer::Walk).isOk) return NeedAproach;
    }
    if (AttackExtensions::CanAttack(field, agent, target) != CanAttackResult::Ok) return BadTarget;
    switch (AgentExtensions::CanStartActivity(field, agent, hit->activity)) {
        case CanStartActivityResult::Ok: return Ok;
        case CanStartActivityResult::Stunned: return Stunned;
        default: return NotOk;
    }
}

Times TimesOf(ActivityType superHit) {
    const auto* hit = std::ranges::find(superHits, superHit, &SuperHit::activity);
    return hit == std::end(superHits) ? Times() : Times{hit->blow, hit->end};
}

ActivityAction Strike(Arena& field, Entity<Field>& agent, Tick started) {
    const auto& hit = *std::ranges::find(superHits, agent[Field::activity].type, &SuperHit::activity);
    const auto weapon = AttackExtensions::GetWeapon(field, agent);
    if (!weapon) return ActivityAction::Cancel;
    if (field.Now() >= started + hit.end) {
        Rest(field.world);
        return ActivityAction::Finish;
    }
    if (field.Now() != started + hit.blow) return ActivityAction::Keep;
    auto& target = field[agent[Field::reference].target];
    if (!AttackExtensions::CanBeAttackTarget(target)) return ActivityAction::Keep;
    const ActivityAction action = Hit(field, agent, target, weapon, hit);
    if (hit.stun) AttackExtensions::TryEnterStun(field, target, hit.stun);
    return action;
}

void Cast(Arena& field, const Input::CastSuperHit& command) {
    auto& agent = field.world.MyAgent();
    const auto& target = field[command.target];
    if (CanCastSuperHit(field, target) != CanCastResult::Ok) return;
    const SuperHit& hit = *Find(AttackExtensions::GetWeapon(field, agent).info);
    AgentExtensions::UncheckedStartActivity(agent, hit.activity, target);
    AgentExtensions::OrientTowards(agent, target);
    Report(field.world, {.group = "super_hit", .action = "use", .value = Fixed(int(hit.type))});
}

}  // namespace Zorva::SuperHitExtensions
