/*
 * Keeps effects that work over time as entities holding the amount and the steps still to go.
 * CreateTreatment adds one that is due at once; Treat pays out a step through ChangeProp, writes
 * the remainder back and says whether the entity stays.
 */
#include "zorva_core/rules/field/fight/treatment_rules.h"
#include "zorva_core/rules/field/fight/vital_rules.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::FieldExtensions {

void CreateTreatment(Arena& field, const Entity<Field>& agent, PropId prop, int32_t amount, uint32_t steps, const HealInfo& heal) {
    if (amount == 0) return;
    field.Add(Field::treatment, {field.Now(), field.Now(), heal.itemInfo.Id(), prop, amount, steps}).Set(Field::reference, {agent.Id()});
}

/// Whoever comes back to a field may find a treatment that he left there, and its patient's id may be somebody else's by then: a
/// thing is not treated.
EntityAction Treat(Arena& field, Entity<Field>& treatment, const Field::Treatment& course, const Field::Reference& patient) {
    constexpr uint32_t period = 10;
    auto& agent = field[patient.target];
    // The check for 0 steps also guards the division below.
    if (!agent.Has(Field::agent) || course.steps == 0) return EntityAction::DropEntity;
    if (course.tick > field.Now()) return EntityAction::Keep;

    const auto [tick, started, itemId, prop, amount, steps] = course;
    // Rounds a positive share up, so that nothing is lost at the end: 10 in 3 steps gives 4, 3, 3.
    // The count is widened to a signed type, as a negative amount divided by an unsigned one would
    // come out huge and positive.
    const int64_t step = amount / int64_t{steps} + (amount % int64_t{steps} != 0);
    const auto& item = field.world.refs.items[itemId];
    AgentExtensions::ChangeProp(field, agent, prop, int32_t(step), {HealReason::Item, item},
                                {.reason = DamageReason::FromItem, .toEntity = agent, .itemInfo = item});
    treatment.Set(Field::treatment, {field.Now() + period, started, itemId, prop, int32_t(amount - step), steps - 1});
    // This is the count copied before the Set, so 1 means that the last step has just been made.
    return steps == 1 ? EntityAction::DropEntity : EntityAction::Keep;
}

bool HasTreatment(const Arena& field, const Entity<Field>& agent, PropId prop, TreatmentSign sign) {
    for (const auto& [treatment, course, patient] : field.With(Field::treatment, Field::reference))
        if (course.prop == prop && (course.amount < 1) == (sign == TreatmentSign::Minus) && patient.target == agent.Id()) return true;
    return false;
}

}  // namespace Zorva::FieldExtensions
