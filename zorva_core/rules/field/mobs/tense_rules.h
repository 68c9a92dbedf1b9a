#pragma once
#include "zorva_core/world/arena.h"

namespace Zorva::TensionRules {

/// Mobs of a farm who turn on the player make its district tense, by one step a visit. It stays so for a while after the last time.
void TenseDistrict(Arena& field);

}  // namespace Zorva::TensionRules
