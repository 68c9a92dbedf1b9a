#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

namespace Zorva::MapExtensions {

/// The player comes into the field in which he has arrived, by its entrance, or where the dead are reborn; his car stands nearby.
/// He is active once he is ready.
void Enter(ZorvaWorld& world, const Input::Enter& command);
/// By an exit or a car in reach, or where the field ends. Whoever leaves by his other car drives that one from now on, however far
/// away it stands; this one stays.
void Leave(ZorvaWorld& world, const Input::Leave& command);
/// Through a door that leads to another field of the same place, such as the club's. Whoever comes back out stands before that door.
void ChangeStage(Arena& field, const Input::ChangeStage& command);

}  // namespace Zorva::MapExtensions
