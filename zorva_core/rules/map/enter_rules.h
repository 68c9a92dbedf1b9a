#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

namespace Zorva::MapExtensions {

/// The player comes into the field in which he has arrived, by its entrance, or where the dead are reborn; his car stands nearby.
/// He is active once he is ready.
void Enter(ZorvaWorld& world, const Input::Enter& command);

}  // namespace Zorva::MapExtensions
