#include "zorva_core/rules/field/aware_rules.h"

namespace Zorva::FieldExtensions {

Entity<Field>& SetDefaultAware(Entity<Field>& mob) { return mob.Set(Field::aware, {.rmin = 4, .rmax = 5, .angle = 75}); }

}  // namespace Zorva::FieldExtensions
