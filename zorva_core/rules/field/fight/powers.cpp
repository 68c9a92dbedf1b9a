#include "zorva_core/rules/field/fight/powers.h"
#include <algorithm>
#include "velmora/random/random_extensions.h"
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/rules/field/fight/damage_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/ground/walking_rules.h"
#include "zorva_core/world/known_ids.h"

namespace Zorva {
namespace {

uint32_t Whole(Fixed parameter) { return uint32_t(std::clamp<int64_t>(parameter.raw / Fixed::Unit, 0, 0x7fffffff)); }

void Raise(const Power::Cast& cast) { cast.caster.Set(Field::shield, {Whole(cast.data.parameter), cast.field.Now() + cast.data.duration}); }

void Stun(const Power::Cast& cast) { AttackExtensions::TryEnterStun(cast.field, cast.target, uint8_t(cast.data.duration)); }

/// The player may have a perk against it. His luck is drawn also when he has none.
void Electrify(const Power::Cast& cast) {
    auto& world = cast.field.world;
    const auto isResisted = [&] {
        const Fixed chance = Fixed::FromPercent(PerkExtensions::GetPassiveBonus(world, PerkBonusType::AntiShock));
        return QXRandomExtensions::Chance(world.random[RandomId::PlayerPerk], chance);
    };
    if (&cast.target != &world.MyAgent() || !isResisted()) Stun(cast);
}

void DropJammer(const Power::Cast& cast) {
    if (!cast.caster.Has(Field::placement)) return;
    auto& jammer = cast.field.Create().Set(Field::prefab, {jammerPrefab});
    FieldExtensions::SetPlacement(jammer, {FieldExtensions::GetPosition(cast.caster), Fixed::Zero});
    jammer.Set(Field::jammer, {cast.field.Now() + cast.data.duration, cast.data.distance});
}

/// No armour softens it.
void Hit(const Power::Cast& cast) {
    AttackExtensions::DealDamage(cast.field, cast.target, {cast.caster.Id(), Whole(cast.data.parameter), 0, DamageReason::FromPerk, false});
}

void Dash(const Power::Cast& cast) {
    if (!cast.caster.Has(Field::placement)) return;
    const FixedPoint ahead = FixedPlacement::Forward(cast.caster[Field::placement].r);
    FieldExtensions::MoveAlong(cast.field, cast.caster, ahead * (cast.data.distance / cast.duration));
}

/// Lands at the target when the power takes effect.
void Leap(const Power::Cast& cast) {
    const Fixed distance = FieldExtensions::DistanceTo(cast.caster, cast.target);
    if (cast.ticksLeft < 1 || distance == Fixed::Zero) return;
    FieldExtensions::MoveAlong(cast.field, cast.caster,
                               FieldExtensions::DirectionTo(cast.caster, cast.target) * (distance / cast.ticksLeft));
}

/// The target fights on the player's side for a while.
void Control(const Power::Cast& cast) {
    auto& target = cast.target;
    if (!cast.caster.Has(Field::enemy) || !target.Has(Field::enemy)) return;
    const Team team = target[Field::enemy].team;
    if (team != Team::Player) target.Set(Field::control, {cast.field.Now() + cast.data.duration, team});
    target.Set(Field::enemy, {Team::Player}).Remove(Field::agro);
}

void Sneak(const Power::Cast& cast) {
    constexpr uint32_t untilToxic = 20;
    cast.caster.Set(Field::stealth, {cast.field.Now() + untilToxic, Tick::Zero});
}

using enum PerkBonusType;
using Does = ActivityType;
constexpr Power::Aim robots{.range = 6, .onlyFor = MobType::Robotic}, organisms{.range = 6, .onlyFor = MobType::Organic};
constexpr Power powers[] = {
    {.bonus = Shield, .activity = Does::CastShield, .effect = Raise},
    {.bonus = Overload, .activity = Does::CastStun, .effect = Electrify, .aim = robots},
    {.bonus = Shock, .activity = Does::CastStun, .effect = Electrify, .aim = organisms},
    {.bonus = Jammer, .activity = Does::CastJammer, .effect = DropJammer},
    {.bonus = IronFist, .activity = Does::CastIronFist, .effect = Hit, .aim = Power::Aim{.range = 0.5}},
    {.bonus = Projectile, .activity = Does::CastProjectile, .effect = Hit, .aim = Power::Aim{.range = 6, .inTheWay = NavGridLayer::Shot}},
    {.bonus = Rush, .activity = Does::CastRush, .eachTick = Dash},
    {.bonus = Stomp, .activity = Does::CastStomp, .effect = Stun, .eachTick = Leap, .aim = Power::Aim{.reachesFlying = false}},
    {.bonus = Confusion, .activity = Does::CastControl, .effect = Control, .aim = organisms},
    {.bonus = Sabotage, .activity = Does::CastControl, .effect = Control, .aim = robots},
    {.bonus = Stealth, .activity = Does::CastStealth, .effect = Sneak},
};

}  // namespace

const Power* Power::Find(const Entity<PerkInfo>& perk) {
    const auto* found = std::ranges::find(powers, perk[PerkInfo::bonus].val, &Power::bonus);
    return found == std::end(powers) ? nullptr : found;
}

}  // namespace Zorva
