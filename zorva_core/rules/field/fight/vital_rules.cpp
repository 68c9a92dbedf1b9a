/*
 * Applies changes to the vital values of agents and reports them in two ways: as events in the
 * world and as short-lived entities made by CreateChanged. ChangeProp picks the value; health goes
 * on to Heal or Damage by its sign, satiety and toxicity to one helper that works on the user
 * behind the agent. Sums on health and shield are done in 64 bits, so that extreme amounts do not
 * overflow before they are clamped.
 */
#include "zorva_core/rules/field/fight/vital_rules.h"
#include <algorithm>
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/player/limited_rules.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/user.h"

namespace Zorva::AgentExtensions {
namespace {

// Compares the value before and after, so a change that the limits swallow whole is not shown.
// What is shown is the amount asked for, even if just a part of it fitted.
void ChangeOfPlayer(Arena& field, const Entity<Field>& agent, Kind<User, Limited, true> kind, PropId prop, int32_t amount) {
    auto& user = GetUserOrDefault(field, agent);
    const int32_t before = user[kind].val;
    if (!user.Has(kind)) return;
    FieldExtensions::Increment(*user.Edit(kind), amount);
    if (user[kind].val != before) CreateChanged(field, agent, prop, amount);
}

}  // namespace

void Damage(Arena& field, Entity<Field>& agent, int32_t amount, const DamageInfo& info, bool isCrit) {
    if (amount >= 0) return;
    const uint32_t from = info.fromEntity.Id();
    int64_t left = amount;
    uint32_t shielded = 0;
    const auto tell = [&](uint32_t lost) {
        field.world.events.Add(Event::damaged, {lost, shielded, info.reason, from, info.toEntity.Id()});
    };
    // A hit of -30 on a shield of 10 gives shielded 10 and left -20: the shield falls to 0 and the
    // rest goes on to the health. If left comes out at 0 or above, the shield held and the event
    // tells of no lost health.
    if (const auto* shield = agent.Get(Field::shield)) {
        shielded = uint32_t(std::min<int64_t>(-left, shield->val));
        left += shield->val;
        agent.Edit(Field::shield)->val = uint32_t(std::max<int64_t>(left, 0));
        CreateChanged(field, agent, PropId::Shield, int32_t(left), isCrit, from);
        if (left >= 0) return tell(0);
    }
    // Stands after the shield, which therefore wears down even on an invincible agent.
    if (agent.Has(Field::invincible) || !agent.Has(Field::health)) return;

    const int64_t before = agent[Field::health].val;
    // An immortal agent with 5 health hit by -20 is left with 1. The number still floats up, but
    // no event is added.
    const bool isSaved = before + left < 1 && agent.Has(Field::immortal);
    FieldExtensions::SetClamped(*agent.Edit(Field::health), isSaved ? 1 : before + left);
    CreateChanged(field, agent, PropId::Health, int32_t(left), isCrit, from);
    // Counts no more than there was to lose: a hit of -500 on 100 health is told as 100.
    if (!isSaved) tell(uint32_t(std::max<int64_t>(std::min(-left, before), 0)));
}

// The event carries what was really gained, the floating number what was offered: 95 of 100 healed
// by 20 gives 5 and 20. At full health neither is made. An agent without health reads as 0 of 0
// and drops out the same way.
void Heal(Arena& field, Entity<Field>& agent, int32_t amount, const HealInfo& info) {
    const auto [before, max] = agent[Field::health];
    const int64_t after = std::min<int64_t>(int64_t{before} + amount, max);
    if (amount < 1 || after <= before) return;
    field.world.events.Add(Event::healed, {uint32_t(after - before), info.reason, info.itemInfo.Id(), agent.Id()});
    FieldExtensions::SetClamped(*agent.Edit(Field::health), after);
    CreateChanged(field, agent, PropId::Health, amount);
}

// An amount of 0 goes to Damage, which returns at once.
void ChangeHealth(Arena& field, Entity<Field>& agent, int32_t amount, const HealInfo& heal, const DamageInfo& damage) {
    if (amount > 0)
        Heal(field, agent, amount, heal);
    else
        Damage(field, agent, amount, damage);
}

void ChangeSatiety(Arena& field, Entity<Field>& agent, int32_t amount) {
    ChangeOfPlayer(field, agent, User::satiety, PropId::Satiety, amount);
}

void ChangeToxicity(Arena& field, Entity<Field>& agent, int32_t amount) {
    ChangeOfPlayer(field, agent, User::toxicity, PropId::Toxicity, amount);
}

void ChangeProp(Arena& field, Entity<Field>& agent, PropId prop, int32_t amount, const HealInfo& heal, const DamageInfo& damage) {
    switch (prop) {
        case PropId::Health: return ChangeHealth(field, agent, amount, heal, damage);
        case PropId::Satiety: return ChangeSatiety(field, agent, amount);
        case PropId::Toxicity: return ChangeToxicity(field, agent, amount);
        default: return;
    }
}

void Charge(Entity<Field>& agent, int32_t amount) {
    if (amount > 0) FieldExtensions::Increment(*agent.Edit(Field::charge), amount);
}

void CreateChanged(Arena& field, const Entity<Field>& agent, PropId prop, int32_t amount, bool isCrit, uint32_t fromEntityId) {
    auto& change = field.Add(Field::propChanged, {prop, amount, 0, isCrit, fromEntityId});
    change.Set(Field::reference, {agent.Id()});
}

}  // namespace Zorva::AgentExtensions
