#include "zorva_core/rules/map/pin_rules.h"
#include "zorva_core/spaces/pin.h"

namespace Zorva::PinExtensions {

void RemoveAllTension(Entity<Pin>& pin) { pin.Remove(Pin::tensionExpiring, Pin::tensionSpawnCounter, Pin::tensed, Pin::tension); }

}  // namespace Zorva::PinExtensions
