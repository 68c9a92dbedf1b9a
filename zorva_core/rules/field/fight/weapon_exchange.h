#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

namespace Zorva {

class Arena;

/// What happens to the weapon in the player's hand between blows.
namespace WeaponExchange {

/// A weapon that broke gives way to one from a quick slot, as soon as the player has his hands free.
void Replace(Arena& field);
/// Who puts his weapon away, or takes another, loads it no further.
void InterruptReload(ZorvaWorld& world, const Input::DragItem& command);

}  // namespace WeaponExchange
}  // namespace Zorva
