/*
 * Drives a mob through fighting, returning and sleeping, by three handlers that share its agro and
 * activity. While there is agro, Chase measures the target once, moves by that view and then
 * reloads or attacks by the same view; GoHome leaves such a mob alone and Sleep wakes it. Without
 * agro, GoHome leads it back to its origin and Sleep lets it doze off. Movement is a direct step
 * where the way is clear, and navigation otherwise.
 */
#include "zorva_core/rules/field/mobs/chase_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/ground/walking_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::ChaseRules {
namespace {

/// How a mob stands to its target as the tick begins for it. It shoots by this, too, when it has moved.
struct View {
    FixedPoint from, to;
    NavGrid::FixedRaycastResult shot;
    // Members are initialised in the order of their declaration, so from and to have to stay above
    // the two that are computed from them.
    FixedPoint dir = to - from;
    Fixed length = dir.Magnitude();
    Fixed distance;   // to the target's rim
    Fixed distToHit;  // of which the weapon spares it the rest
};

View LookAt(const Arena& field, const Entity<Field>& mob, const Entity<Field>& target, Fixed range) {
    View view{.from = FieldExtensions::GetPosition(mob),
              .to = FieldExtensions::GetPosition(target),
              .shot = FieldExtensions::RaycastTo(field, mob, target, NavGridLayer::Shot)};
    view.distance = view.length - target[Field::thickness].radius;
    // With length 6, a target radius of 0.2 and range 5, distance is 5.8 and distToHit 0.8. Zero
    // or less means that the weapon reaches.
    view.distToHit = view.distance - range;
    return view;
}

void Approach(Arena& field, Entity<Field>& mob, const Entity<Field>& target, const View& view, const ItemInfo::Weapon& weapon) {
    const bool isFlying = FieldExtensions::GetMobInfo(field, mob).Has(MobInfo::flying);
    const NavGridLayer inTheWay = isFlying ? NavGridLayer::Shot : NavGridLayer::Walk;
    const auto navigate = [&] { FieldExtensions::TryNavigateTo(field, mob, view.to, inTheWay); };
    if (!view.shot.isOk) return navigate();
    // A gun of range 8 still closes in to 3 and a melee weapon of range 1 to 0.5; a weapon with a
    // shorter range has to come as near as that range.
    const Fixed nearEnough = Fixed::Min(weapon.range, AttackExtensions::IsMeleeWeaponOrFist(weapon.style) ? Fixed::Half : Fixed(3));
    if (view.distance <= nearEnough) return;
    const auto way = isFlying ? view.shot : FieldExtensions::RaycastTo(field, mob, target, inTheWay);
    // The direct step needs a clear way over all of distToHit. A mob in range but not near enough
    // navigates too, since distToHit is then no forward distance to cut the step by.
    if (!way.isOk || view.distToHit > way.len || view.distToHit <= Fixed::Zero) return navigate();

    constexpr Fixed usualVelocity = 3.5;
    Fixed step = (mob.Has(Field::velocity) ? mob[Field::velocity].velocity : usualVelocity) / 10;
    // At velocity 3.5 a step is 0.35; with 0.2 left it is cut to 0.2, which ends at the edge of
    // the range. If the target's placement has changed, the full step is kept.
    if (step > view.distToHit && !target.IsChanged(Field::placement)) step = view.distToHit;
    const FixedPoint move = view.dir * step / view.length;
    FieldExtensions::SetPlacement(mob, {view.from + move, move});
}

}  // namespace

EntityAction Chase(Arena& field, Entity<Field>& mob, const Field::Agro& agro) {
    if (!mob.Has(Field::agent, Field::activity)) return EntityAction::DropComponents;
    const auto& target = field[agro.target];
    if (!AttackExtensions::CanBeAttackTarget(target) || !AttackExtensions::IsHostileTo(mob, target)) return EntityAction::DropComponents;
    if (mob.Has(Field::activePerkData)) return EntityAction::Keep;  // busy with that
    const auto weapon = AttackExtensions::GetWeapon(field, mob);
    if (!weapon) return EntityAction::DropComponents;
    const auto isMoving = [&] { return mob[Field::activity].type == ActivityType::Move; };
    const bool standsToFight = FieldExtensions::GetMobInfo(field, mob).Has(MobInfo::battleModeOff);
    // With battleModeOff only Move lets the mob go on; for others any movable activity will do.
    if (standsToFight ? !isMoving() : !AgentExtensions::IsMovable(mob[Field::activity].type)) return EntityAction::Keep;

    const View view = LookAt(field, mob, target, weapon.Design().range);
    Approach(field, mob, target, view, weapon.Design());
    // The activity is read again after Approach. A movable activity other than Move allows the
    // approach, but neither reload nor attack.
    if (!isMoving()) return EntityAction::Keep;
    if (weapon.IsDischarged())
        AttackExtensions::TryReload(field, mob);
    else if (view.shot.isOk && view.distToHit <= Fixed::Zero)
        AttackExtensions::TryAttack(field, mob, target);
    return EntityAction::Keep;
}

EntityAction GoHome(Arena& field, Entity<Field>& mob, const Placement& at, const Placement& origin) {
    if (mob.Has(Field::agro)) return EntityAction::Keep;
    const auto home = FieldExtensions::GetPlacement(origin);
    // Turning waits until the position equals home exactly, so the walk is finished before the old
    // rotation is restored.
    if (FieldExtensions::GetPosition(mob) != home.pos)
        FieldExtensions::TryMoveTo(field, mob, home.pos);
    else if (at.r != home.rot && AgentExtensions::CanStartActivity(field, mob, ActivityType::Move) == CanStartActivityResult::Ok)
        FieldExtensions::SetPlacement(mob, home);
    return EntityAction::Keep;
}

EntityAction Sleep(Arena& field, Entity<Field>& mob, const Activity& activity, const Agent& kind) {
    using enum ActivityType;
    constexpr uint32_t transition = 2;
    // Started at tick 100, a transition is over from tick 103, because the comparison is strict.
    const bool isOver = field.Now() > activity.startedTick + transition;
    if (activity.type == SleepOut) {  // it ends, whatever has become of the target
        if (isOver) AgentExtensions::SetActivity(mob, Move);
    } else if (mob.Has(Field::agro)) {
        // Falling asleep is broken off as well, and either way the mob passes through SleepOut
        // before it can Move and fight.
        if (activity.type == ActivityType::Sleep || activity.type == SleepIn) AgentExtensions::SetActivity(mob, SleepOut);
    } else if (activity.type == SleepIn) {
        if (isOver) AgentExtensions::SetActivity(mob, ActivityType::Sleep);
    } else if (activity.type != ActivityType::Sleep && field.world.refs.mobs[kind.mobId].Has(MobInfo::hasSleep)) {
        AgentExtensions::TryStartActivity(field, mob, SleepIn);
    }
    return EntityAction::Keep;
}

}  // namespace Zorva::ChaseRules
