#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/user.h"

namespace Zorva::AttackExtensions {
namespace {

bool HasCola(const Entity<Field>& agent) {
    constexpr auto cola = uint32_t(ItemId::Cola);
    return InventoryExtensions::GetItemCount(agent[Field::inventory], cola) != 0 ||
           InventoryExtensions::GetItemCount(agent[Field::equipment], cola) != 0;
}

}  // namespace

bool IsHostileTo(const Entity<Field>& agent, const Entity<Field>& target) {
    return agent.Has(Field::enemy) && target.Has(Field::enemy) && agent[Field::enemy].team != target[Field::enemy].team;
}

bool CanBeAttackTarget(const Entity<Field>& target) {
    if (target.Has(Field::player) && !AgentExtensions::IsPlayerActive(target)) return false;
    return target.Has(Field::health) && !target.Has(Field::corpse);
}

bool CanBeAttacked(const Entity<Field>& target) { return CanBeAttackTarget(target) && !target.Has(Field::invisible); }

CanAttackResult CanAttack(const Arena& field, const Entity<Field>& agent, const Entity<Field>& target) {
    using enum CanAttackResult;
    if (agent.Has(Field::stun)) return Stunned;
    if (field.info.Has(FieldInfo::noShoot)) return NotBattleLoc;
    const Weapon weapon = GetWeapon(field, agent);
    if (!weapon) return NotOk;
    const WeaponStyle style = weapon.Design().style;
    if (style == WeaponStyle::ColaGun && !HasCola(agent)) return HasNoCola;
    if (target) {
        const bool isAbove = FieldExtensions::GetMobInfo(field, target).Has(MobInfo::flying) && IsMeleeWeaponOrFist(style);
        if (isAbove || &target == &agent) return BadTarget;
        if (!CanBeAttacked(target) || !IsHostileTo(agent, target)) return NotOk;
    }
    return weapon.IsUseable() ? Ok : NotOk;
}

bool TryAttack(const Arena& field, Entity<Field>& agent, const Entity<Field>& target) {
    if (CanAttack(field, agent, target) != CanAttackResult::Ok) return false;
    if (target) {
        const Fixed range = GetWeapon(field, agent).Design().range;
        if (!target.Has(Field::placement) || FieldExtensions::DistanceTo(agent, target) > range) return false;
    }
    if (!AgentExtensions::TryStartActivity(field, agent, ActivityType::Attack, target)) return false;
    AgentExtensions::OrientTowards(agent, target);
    return true;
}

void TryReload(const Arena& field, Entity<Field>& agent) {
    const Weapon weapon = GetWeapon(field, agent);
    const auto* charge = weapon.info.Get(ItemInfo::charge);
    if (charge && weapon.stack.charge != charge->capacity) AgentExtensions::TryStartActivity(field, agent, ActivityType::Reload);
}

bool TryEnterStun(const Arena& field, Entity<Field>& agent, uint8_t ticks) {
    if (!AgentExtensions::TryStartActivity(field, agent, ActivityType::Stun)) return false;
    agent.Set(Field::stun, {ticks});
    return true;
}

void Attack(Arena& field, const Input::Attack& command) {
    if (!field.world.me().Has(User::dialog) && !field.world.me().Has(User::cutScene))
        TryAttack(field, field.world.MyAgent(), field[command.target]);
}

void Reload(Arena& field) {
    if (!field.info.Has(FieldInfo::noShoot)) TryReload(field, field.world.MyAgent());
}

}  // namespace Zorva::AttackExtensions
