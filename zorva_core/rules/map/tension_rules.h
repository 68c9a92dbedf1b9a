#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/world/world.h"

/// How angry a district is at the player. The map shows it as stars, and the police take money for it.
namespace Zorva::PinExtensions {

/// The settings of the place where the player is, or else of its district. Raises an error when neither has any.
const PinInfo::Tension& GetCurrentTensionInfo(const ZorvaWorld& world);
uint32_t GetTensionStar(const Pin::Tension& tension, const PinInfo::Tension& info);
/// In coins. A district without a star costs nothing.
uint32_t GetBribePrice(const Pin::Tension& tension, const PinInfo::Tension& info);

/// Whether there is something to pay for, and the player can: with coins, or by watching an advertisement where it is cheap.
bool CanBribe(const ZorvaWorld& world, uint32_t districtId, bool byAd);
void Bribe(ZorvaWorld& world, const Input::Bribe& command);

}  // namespace Zorva::PinExtensions
