#pragma once
#include "velmora/ecs/entity.h"
#include "zorva_core/spaces/field.h"

/// How mobs notice others.
namespace Zorva::FieldExtensions {

Entity<Field>& SetDefaultAware(Entity<Field>& mob);

}  // namespace Zorva::FieldExtensions
