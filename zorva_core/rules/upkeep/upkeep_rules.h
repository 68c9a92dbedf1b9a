#pragma once
#include "velmora/ecs/entity.h"
#include "zorva_core/rules/enviroment.h"
#include "zorva_core/spaces/spaces.h"

namespace Zorva {

class ZorvaWorld;

/// What keeps the world in order from tick to tick, whatever the player does.
namespace UpkeepRules {
using namespace Velmora;

/// Gives every place of the map its entity: at the first start, and after an update that brings new places.
void CreatePins(ZorvaWorld& world, ZorvaEnviroment enviroment);
/// Whether a new place is on the map from the start.
bool IsPinVisible(const Entity<PinInfo>& info, bool isTutorCompleted);
/// Gives the player at least as many benches as the design says are there from the start.
void GrowMarket(ZorvaWorld& world);
/// A new player has come as far as the first tick.
void ReportConnected(ZorvaWorld& world);

/// Events live until here: the rules that stand below, and the screens, have seen them all.
void ClearEvents(ZorvaWorld& world);
void EndRide(ZorvaWorld& world);
/// Hides places whose time is over, once the player has left them.
void HideInactivePins(ZorvaWorld& world);
void DecreaseTension(ZorvaWorld& world);
/// Drops expired locations, save the one in which the player still is.
void DisposeExpiredLocations(ZorvaWorld& world);

}  // namespace UpkeepRules
}  // namespace Zorva
