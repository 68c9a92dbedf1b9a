#pragma once
#include "zorva_core/rules/field/fight/hits.h"
#include "zorva_core/world/arena.h"

/// What pills and food do over time: each effect is an entity of its own, which refers to whom it treats.
namespace Zorva::FieldExtensions {

/// Spreads the amount over so many steps; nothing comes of none.
void CreateTreatment(Arena& field, const Entity<Field>& agent, PropId prop, int32_t amount, uint32_t steps, const HealInfo& heal);
/// Takes the next step of a treatment, one in a second.
EntityAction Treat(Arena& field, Entity<Field>& treatment, const Field::Treatment& course, const Field::Reference& patient);
/// Whether something is raising the value, or lowering it.
bool HasTreatment(const Arena& field, const Entity<Field>& agent, PropId prop, TreatmentSign sign);

}  // namespace Zorva::FieldExtensions
