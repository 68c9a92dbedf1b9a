#pragma once
#include "zorva_core/world/world.h"

/// What the player has been asked to do.
namespace Zorva::TaskExtensions {

/// The one that the player follows. Missions are followed beside it.
const Entity<Task>& GetTrackedTask(const ZorvaWorld& world);
/// The place on the map to which that task sends the player. Nobody where it does not send him anywhere.
const Entity<PinInfo>& GetMarkedPinInfoForTaskTargetArrow(const ZorvaWorld& world);

}  // namespace Zorva::TaskExtensions
