#pragma once
#include "velmora/ecs/entity.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

namespace Zorva::TomeExtensions {

/// Pages are numbered from 1; one that does not exist is not read.
TomePageState GetPageState(const Entity<Tome>& tome, uint32_t page);

}  // namespace Zorva::TomeExtensions
