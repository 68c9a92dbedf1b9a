#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/arena.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::AgentExtensions {

bool IsPlayerActive(const Entity<Field>& entity) {
    return entity.Has(Field::player) && entity[Field::presence].status == PlayerStatus::Active;
}

Entity<User>& GetUserOrDefault(Arena& field, const Entity<Field>& agent) { return field.world.users[agent[Field::player].user]; }

bool IsMovable(ActivityType activity) { return activity == ActivityType::Move || IsBattleable(activity); }

bool IsBattleable(ActivityType activity) {
    return activity == ActivityType::Attack || activity == ActivityType::Reload || IsSuperHitCast(activity);
}

bool IsEmotion(ActivityType activity) { return activity >= ActivityType::EmoteApproval && activity <= ActivityType::EmoteFacepalm; }

bool IsSuperHitCast(ActivityType activity) {
    return activity >= ActivityType::CastSuperHitFastFists && activity <= ActivityType::CastSuperHitShockerStun;
}

CanStartActivityResult CanStartActivity(const Arena& field, const Entity<Field>& agent, ActivityType activity) {
    using enum ActivityType;
    const auto when = [](bool isPossible) { return isPossible ? CanStartActivityResult::Ok : CanStartActivityResult::NotOk; };
    const auto& [current, started] = agent[Field::activity];
    if (activity == current) return when(activity == Move);
    if (activity == Stun) return when(current != Death);
    if (IsEmotion(current)) return when(true);
    const auto& weapon = AttackExtensions::GetWeaponInfo(field, agent, WeaponGetContext::Battle);
    switch (current) {
        case Move:
        case Loot:
        case Unlock:
        case Backup:
        case Joke: return when(true);
        case Attack: return when(!weapon.Has(ItemInfo::weapon) || started + weapon[ItemInfo::weapon].delay > field.Now());
        case Reload: {
            const auto* charge = weapon.Get(ItemInfo::charge);
            return when(!charge || field.Now() <= started + uint32_t(uint64_t{charge->duration} * 2 / 3));
        }
        case Sleep: return when(activity == SleepOut);
        case Stun: return CanStartActivityResult::Stunned;
        default: return when(false);
    }
}

bool TryStartActivity(const Arena& field, Entity<Field>& agent, ActivityType activity, const Entity<Field>& target) {
    if (CanStartActivity(field, agent, activity) != CanStartActivityResult::Ok) return false;
    UncheckedStartActivity(agent, activity, target);
    return true;
}

void UncheckedStartActivity(Entity<Field>& agent, ActivityType activity, const Entity<Field>& target) {
    if (target)
        agent.Set(Field::reference, {target.Id()});
    else
        agent.Remove(Field::reference);
    const auto& [current, started] = agent[Field::activity];
    if (activity != ActivityType::Move || current != ActivityType::Move || started == Tick::Zero) SetActivity(agent, activity);
}

Entity<Field>& SetActivity(Entity<Field>& agent, ActivityType activity) {
    return agent.Set(Field::activity, {activity, agent.Home().Now()});
}

void StopActivity(Entity<Field>& agent) {
    agent.Ensure(Field::activity);
    if (agent[Field::activity].type == ActivityType::Death) return;
    agent.Remove(Field::reference);
    if (agent[Field::activity].type != ActivityType::Move) SetActivity(agent, ActivityType::Move);
}

bool CanClearActivity(const Entity<Field>& agent) { return IsEmotion(agent[Field::activity].type); }

Fixed GetDecreaseFactorByActivity(const Arena& field, const Entity<Field>& agent) {
    const auto* percents = field.world.refs.glob.Get(GlobInfo::battleModeDecreaseSpeed);
    if (!percents || !agent.Has(Field::battleMode)) return Fixed::One;
    if (!agent.Has(Field::player)) return Fixed::FromPercent(percents->mobFactor);
    const ActivityType activity = agent[Field::activity].type;
    const bool isMoving = activity == ActivityType::Move || activity == ActivityType::Reload;
    return Fixed::FromPercent(isMoving ? percents->playerMoveFactor : percents->playerAttackFactor);
}

bool CanAgro(const Entity<Field>& agent) {
    return !agent.Has(Field::corpse) && !agent.Has(Field::fatality) && agent.Has(Field::activity, Field::aware);
}

bool CanSwitchAgro(const Entity<Field>& agent) { return !agent.Has(Field::agro) || agent.Has(Field::hesitant); }

void OrientTowards(Entity<Field>& source, const Entity<Field>& target) {
    if (!source.Has(Field::placement) || !target.Has(Field::placement)) return;
    const FixedPoint from = FieldExtensions::GetPosition(source);
    FieldExtensions::SetPlacement(source, {from, FieldExtensions::GetPosition(target) - from});
}

}  // namespace Zorva::AgentExtensions
