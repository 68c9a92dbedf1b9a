/*
 * Checks, starts and carries out the casting of perks, for the player and for mobs. The player's
 * command comes in through Cast, which also takes the costs; mobs come through Plan, which first
 * lets chance pick the perk and then walks or casts. Both end in UncheckedCast, which starts the
 * power's activity and stores perk and level in activePerkData. Perform reads that component on
 * every call and cancels without it, so it has to stay until the cast is over.
 */
#include "zorva_core/rules/field/fight/cast_rules.h"
#include "velmora/enum_names.h"
#include "velmora/random/random_extensions.h"
#include "velmora/text.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/rules/field/fight/powers.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/ground/walking_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/rules/player/limited_rules.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {
namespace {

using enum CanCastResult;

// The order decides which answer is given when several things are wrong. Distance and sight come
// before the kind of target, so a caster too far from an unsuitable target hears NeedAproach, not
// BadTarget.
CanCastResult CanAimAt(const Arena& field, const Entity<Field>& caster, const Entity<Field>& target, const Power::Aim& aim, Fixed range) {
    if (!target) return NeedTarget;
    if (!AttackExtensions::IsHostileTo(caster, target) || !AttackExtensions::CanBeAttackTarget(target)) return BadTarget;
    if (!aim.reachesFlying && FieldExtensions::GetMobInfo(field, target).Has(MobInfo::flying)) return BadTarget;
    const bool isInReach =
        FieldExtensions::DistanceTo(caster, target) <= range && FieldExtensions::RaycastTo(field, caster, target, aim.inTheWay).isOk;
    if (!isInReach) return NeedAproach;
    return aim.WorksOn(FieldExtensions::GetMobType(field, target)) ? Ok : BadTarget;
}

/// Now and then chance lets a mob think of its perk, if that works on the target at all.
void ThinkOfPerk(Arena& field, Entity<Field>& mob, const Entity<Field>& target) {
    const auto* perk = FieldExtensions::GetMobInfo(field, mob).Get(MobInfo::perk);
    const auto* cooldown = mob.Get(Field::cooldown);
    if (!perk || !cooldown || cooldown->tick > field.Now() || mob.Has(Field::jammed)) return;
    const auto& info = field.world.refs.perks[perk->perkId];
    if (!info) return;
    const Power* power = Power::Find(info);
    // Leaving here draws no luck and sets no new cooldown, so the mob may think again as soon as
    // it has a target of a suitable kind.
    if (power && power->aim && !power->aim->WorksOn(FieldExtensions::GetMobType(field, target))) return;
    auto& random = field.world.random[RandomId::EnemyPerk];
    if (QXRandomExtensions::Chance(random, perk->chance)) mob.Set(Field::activePerkData, {perk->perkId, perk->perkLevel});
    // The pause starts anew whether or not chance was kind, so a failed thought costs as much time
    // as a good one. Both draws use the same generator, so their order shapes every later result.
    mob.Set(Field::cooldown, {field.Now() + QXRandomExtensions::Range(random, uint32_t{perk->cooldownMin}, uint32_t{perk->cooldownMax})});
}

}  // namespace

CanCastResult CastExtensions::CanCast(const Arena& field, const Entity<Field>& caster, const Entity<Field>& target,
                                      const Entity<PerkInfo>& perk, int32_t level) {
    if (&target == &caster) return NotOk;
    if (caster.Has(Field::jammed)) return Jammed;
    const Power* power = Power::Find(perk);
    if (!power) return NotOk;
    const auto& aim = power->aim;
    // A power without an aim takes any target but the caster himself, nobody included.
    const CanCastResult answer = aim ? CanAimAt(field, caster, target, *aim, aim->RangeOf(perk, level)) : Ok;
    if (answer != Ok) return answer;
    switch (AgentExtensions::CanStartActivity(field, caster, power->activity)) {
        case CanStartActivityResult::Ok: return Ok;
        case CanStartActivityResult::Stunned: return Stunned;
        default: return NotOk;
    }
}

void CastExtensions::UncheckedCast(Arena& field, Entity<Field>& caster, const Entity<Field>& target, const Entity<PerkInfo>& perk,
                                   int32_t level) {
    const Power* power = Power::Find(perk);
    if (!power) return field.world.LogIssue(Format("Activity for perk {0} not found", NameOf(perk[PerkInfo::bonus].val)));
    AgentExtensions::UncheckedStartActivity(caster, power->activity, target);
    caster.Set(Field::activePerkData, {perk.Id(), uint8_t(level)});
    // Rush keeps the direction the caster already faces; all other powers turn him to the target.
    if (power->bonus != PerkBonusType::Rush) AgentExtensions::OrientTowards(caster, target);
}

bool CastExtensions::TryCast(Arena& field, Entity<Field>& caster, const Entity<Field>& target, const Entity<PerkInfo>& perk,
                             int32_t level) {
    if (CanCast(field, caster, target, perk, level) != Ok) return false;
    UncheckedCast(field, caster, target, perk, level);
    return true;
}

ActivityAction CastExtensions::Perform(Arena& field, Entity<Field>& caster, Tick started) {
    if (!caster.Has(Field::activePerkData)) return ActivityAction::Cancel;
    const auto [perkId, level] = caster[Field::activePerkData];
    const auto& perk = field.world.refs.perks[perkId];
    const auto* times = perk.Get(PerkInfo::cast);
    const Power* power = Power::Find(perk);
    if (!times || !power) {
        caster.Remove(Field::activePerkData);
        return ActivityAction::Cancel;
    }
    // Range and sides are not looked at again: who ran away is still hit.
    auto& chosen = field[caster[Field::reference].target];
    // An aimed power loses its target when that can no longer be attacked. It then does nothing,
    // but the cast still runs to its end.
    auto& target = power->aim && AttackExtensions::CanBeAttackTarget(chosen) ? chosen : Entity<Field>::Nobody();
    if (target || !power->aim) {
        const auto data = PerkExtensions::GetPerkData(perk, level);
        const Tick effect = started + times->delay;
        // The fifth value counts down to the effect. Started at 100 with a delay of 2, it is 2 at
        // tick 100, 0 at 102 and negative after that.
        const Power::Cast cast{field, caster, target, data, int32_t(effect - field.Now()), times->duration};
        if (power->eachTick) power->eachTick(cast);
        // Exact equality makes the effect happen in a single tick. It comes after eachTick, so in
        // that tick both run.
        if (power->effect && field.Now() == effect) power->effect(cast);
    }
    // With a duration of 4 a cast from tick 100 is kept through 103 and finishes at 104, five
    // ticks in all.
    if (field.Now() < started + times->duration) return ActivityAction::Keep;
    caster.Remove(Field::activePerkData);
    return ActivityAction::Finish;
}

EntityAction CastExtensions::Plan(Arena& field, Entity<Field>& mob, const Field::Agro& agro) {
    const auto& target = field[agro.target];
    if (!mob.Has(Field::agent, Field::activity) || mob.Has(Field::corpse) || !target) return EntityAction::Keep;
    // This comes before the look at the activity, so a busy mob thinks too and keeps its choice
    // until it is moving again.
    ThinkOfPerk(field, mob, target);
    if (mob[Field::activity].type != ActivityType::Move || !mob.Has(Field::activePerkData)) return EntityAction::Keep;

    const auto [perkId, level] = mob[Field::activePerkData];
    const auto& perk = field.world.refs.perks[perkId];
    if (!perk) return EntityAction::Keep;
    const Power* power = Power::Find(perk);
    // Exactly at its range a mob no longer walks but casts, which agrees with the comparison in
    // CanAimAt.
    if (power && power->aim && power->aim->RangeOf(perk, level) < FieldExtensions::DistanceTo(mob, target))
        FieldExtensions::TryMoveTo(field, mob, FieldExtensions::GetPosition(target));
    else if (!TryCast(field, mob, target, perk, level))
        mob.Remove(Field::activePerkData);
    return EntityAction::Keep;
}

void CastExtensions::Cast(Arena& field, const Input::Cast& command) {
    auto& world = field.world;
    auto& me = world.me();
    auto& agent = world.MyAgent();
    const auto& perk = world.refs.perks[PerkExtensions::GetActivePerkFromSlot(me, command.slot)];
    const int32_t level = PerkExtensions::GetPerkData(world, perk.Id()).level;
    if (agent.Has(Field::jammed) || !perk || level == 0) return;
    // This stands before the check of costs, so stealth can be ended even without charge. A jammed
    // player cannot end it, as he is turned away above.
    if (perk[PerkInfo::bonus].val == PerkBonusType::Stealth && agent.Has(Field::stealth)) {
        agent.Remove(Field::stealth);  // switched off for nothing
        return;
    }
    const auto& target = field[command.target];
    if (UserExtensions::CanCast(field, target, perk, level) != Ok) return;
    UncheckedCast(field, agent, target, perk, level);
    // Paid at the start, and nothing here gives it back if the cast is interrupted. CanCast has
    // made sure that charge, toxicity and costs are there.
    FieldExtensions::Increment(*me.Edit(User::charge), -int32_t(perk[PerkInfo::costs].charge));
    FieldExtensions::Increment(*me.Edit(User::toxicity), perk[PerkInfo::costs].toxicity);
    world.events.Add(Event::casted, {perk.Id()});
}

// What the player lacks is told before anything about caster or target: one who is stunned and
// also out of charge hears NotEnoughCharge.
CanCastResult UserExtensions::CanCast(const Arena& field, const Entity<Field>& target, const Entity<PerkInfo>& perk, int32_t level) {
    const auto& me = field.world.me();
    const auto* costs = perk.Get(PerkInfo::costs);
    if (!me.Has(User::charge)) return NotEnoughCharge;
    if (!me.Has(User::location) || field.info.Has(FieldInfo::noShoot)) return NotBattleLoc;
    if (!me.Has(User::toxicity)) return TooHighToxicity;
    if (!costs) return NotOk;
    if (me[User::charge].val < costs->charge) return NotEnoughCharge;
    // The maximum itself may be reached: with a cost of 5 and a maximum of 100, 95 is accepted and
    // 96 refused. The sum is taken in 64 bits so that it cannot overflow.
    if (int64_t{me[User::toxicity].val} + costs->toxicity > me[User::toxicity].max) return TooHighToxicity;
    return CastExtensions::CanCast(field, field.world.MyAgent(), target, perk, level);
}

}  // namespace Zorva
