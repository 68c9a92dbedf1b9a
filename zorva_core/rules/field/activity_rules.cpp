#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/spaces/field.h"

namespace Zorva::AgentExtensions {

bool IsPlayerActive(const Entity<Field>& entity) {
    return entity.Has(Field::player) && entity[Field::presence].status == PlayerStatus::Active;
}

Entity<Field>& SetActivity(Entity<Field>& agent, ActivityType activity) {
    return agent.Set(Field::activity, {activity, agent.Home().Now()});
}

}  // namespace Zorva::AgentExtensions
