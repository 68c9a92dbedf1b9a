#include "zorva_core/rules/field/mobs/aggression_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/aware_rules.h"
#include "zorva_core/spaces/event.h"

namespace Zorva::AggressionRules {
namespace {

using FieldExtensions::DistanceTo, FieldExtensions::RaycastTo, FieldExtensions::SetAgro;

void PrepareCry(Entity<Field>& mob) {
    constexpr uint32_t delay = 10;
    mob.Set(Field::battleCry, {mob.Home().Now() + delay});
}

/// The enemy for whom `distanceOf` gives the least. It is told the least so far, and answers no less for whom does not count.
template <class F>
const Entity<Field>& FindNearestEnemy(const Arena& field, const Entity<Field>& mob, F distanceOf) {
    const auto* nearest = &Entity<Field>::Nobody();
    Fixed least = Fixed::MaxValue;
    for (const auto& [other, side] : field.With(Field::enemy)) {
        if (!AttackExtensions::IsHostileTo(mob, other) || !AttackExtensions::CanBeAttackTarget(other)) continue;
        const Fixed distance = distanceOf(other, least);
        if (distance >= least) continue;
        least = distance;
        nearest = &other;
    }
    return *nearest;
}

}  // namespace

EntityAction Hunt(Arena& field, Entity<Field>& mob, const Marker&) {
    if (mob.Has(Field::agro)) return EntityAction::Keep;
    const auto& prey = FindNearestEnemy(field, mob, [&](const auto& other, Fixed) { return DistanceTo(other, mob); });
    if (prey) SetAgro(mob, prey.Id(), AgroState::Startled);
    return EntityAction::Keep;
}

EntityAction TurnOnAttacker(Arena& field, Entity<Field>&, const Field::Damage& hit, const Field::Reference& victim) {
    auto& mob = field[victim.target];
    const auto& attacker = field[hit.source];
    if (!mob || !attacker || !AgentExtensions::CanAgro(mob)) return EntityAction::Keep;
    const auto* agro = mob.Get(Field::agro);
    if (agro && !attacker.Has(Field::player) && agro->target != hit.source) return EntityAction::Keep;
    if (agro)
        mob.MarkChanged();  // each blow is news, also from the one whom it is after
    else
        PrepareCry(mob);
    SetAgro(mob, hit.source, AgroState::Damaged);
    return EntityAction::Keep;
}

EntityAction Startle(Arena& field, Entity<Field>& noisy, const Marker&) {
    constexpr Fixed earshot = 6;
    for (auto [mob, side, senses] : field.With(Field::enemy, Field::aware)) {
        if (!AgentExtensions::CanAgro(mob) || !AgentExtensions::CanSwitchAgro(mob) || !AttackExtensions::IsHostileTo(mob, noisy)) continue;
        if (DistanceTo(mob, noisy) > earshot || !RaycastTo(field, mob, noisy, NavGridLayer::Look).isOk) continue;
        SetAgro(mob, noisy.Id(), AgroState::Startled);
        PrepareCry(mob);
    }
    return EntityAction::DropComponents;
}

EntityAction Hesitate(Arena& field, Entity<Field>& mob, const Field::Agro& agro) {
    constexpr uint32_t patienceInChase = 10, patience = 21;
    const auto& target = field[agro.target];
    if (!target) return EntityAction::DropComponents;
    if (FieldExtensions::IsAware(mob, target))
        mob.Remove(Field::chasing);
    else if (!mob.Has(Field::chasing))
        mob.Set(Field::chasing, {field.Now()});
    const auto* chase = mob.Get(Field::chasing);
    if ((chase && field.Now() >= chase->startedTick + patienceInChase) || field.Now() >= agro.startedTick + patience)
        mob.Ensure(Field::hesitant);
    return EntityAction::Keep;
}

EntityAction Notice(Arena& field, Entity<Field>& mob, const Field::Enemy&, const Field::Aware& senses) {
    if (!AgentExtensions::CanAgro(mob) || !AgentExtensions::CanSwitchAgro(mob)) return EntityAction::Keep;
    const auto& seen = FindNearestEnemy(field, mob, [&](const auto& other, Fixed least) {
        const auto there = FieldExtensions::Locate(mob, other);
        const bool isSeen = there.distance < least && FieldExtensions::IsAware(senses, other, there) &&
                            RaycastTo(field, mob, other, NavGridLayer::Shot).isOk;
        return isSeen ? there.distance : Fixed::MaxValue;
    });
    if (!seen) return EntityAction::Keep;
    SetAgro(mob, seen.Id(), AgroState::Startled).Remove(Field::hesitant);
    PrepareCry(mob);
    return EntityAction::Keep;
}

EntityAction CallAllies(Arena& field, Entity<Field>& mob, const Field::BattleCry& cry) {
    constexpr Fixed earshot = 4;
    if (mob.Has(Field::corpse) || !mob.Has(Field::enemy, Field::agro, Field::placement)) return EntityAction::DropComponents;
    if (cry.tick > field.Now()) return EntityAction::Keep;
    bool isHeard = false;
    for (auto [ally, side] : field.With(Field::enemy)) {
        if (side.team != mob[Field::enemy].team || ally.Has(Field::agro) || !AgentExtensions::CanAgro(ally)) continue;
        if (DistanceTo(mob, ally) >= earshot || !RaycastTo(field, mob, ally, NavGridLayer::Look).isOk) continue;
        SetAgro(ally, mob[Field::agro].target, AgroState::Startled);
        isHeard = true;
    }
    if (isHeard) field.world.events.Add(Event::battleCryHappened, {mob.Id()});
    return EntityAction::DropComponents;
}

}  // namespace Zorva::AggressionRules
