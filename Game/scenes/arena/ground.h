#pragma once
#include "platform/scene/place.h"

namespace Zorva {
class Arena;
}

namespace Game {

/// What a field looks like, made from its record in the design data.
Platform::Place BuildPlace(const Zorva::Arena& field);

}  // namespace Game
