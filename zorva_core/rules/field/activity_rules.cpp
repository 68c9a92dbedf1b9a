#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/spaces/field.h"

namespace Zorva::AgentExtensions {

bool IsPlayerActive(const Entity<Field>& entity) {
    return entity.Has(Field::player) && entity[Field::presence].status == PlayerStatus::Active;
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

}  // namespace Zorva::AgentExtensions
