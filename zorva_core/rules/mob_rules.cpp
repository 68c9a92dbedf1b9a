#include "zorva_core/rules/mob_rules.h"
#include "zorva_core/core/refs_world.h"

namespace Zorva::FieldExtensions {

const Entity<MobInfo>& GetMobInfo(const Arena& field, const Entity<Field>& entity) {
    return field.world.refs.mobs[entity[Field::agent].mobId];
}

}  // namespace Zorva::FieldExtensions
