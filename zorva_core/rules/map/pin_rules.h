#pragma once
#include "velmora/ecs/entity.h"
#include "zorva_core/spaces/spaces.h"

/// The places of the city map.
namespace Zorva::PinExtensions {

/// Calms a place down, with all that counts toward the next wave.
void RemoveAllTension(Entity<Pin>& pin);

}  // namespace Zorva::PinExtensions
