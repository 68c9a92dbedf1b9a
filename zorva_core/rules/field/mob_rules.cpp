#include "zorva_core/rules/field/mob_rules.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::FieldExtensions {

const Entity<MobInfo>& GetMobInfo(const Arena& field, const Entity<Field>& entity) {
    return field.world.refs.mobs[entity[Field::agent].mobId];
}

}  // namespace Zorva::FieldExtensions
