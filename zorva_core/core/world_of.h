#pragma once
#include "zorva_core/core/core.h"

namespace Zorva {

/// The world to be changed past all rules, by tests, benchmarks and the gallery.
inline ZorvaWorld& WorldOf(const ZorvaCore& core) { return const_cast<ZorvaWorld&>(core.world()); }

}  // namespace Zorva
