#pragma once
#include "zorva_core/rules/rule.h"

namespace Zorva {

class ZorvaWorld;

/// All rules of the player's world, in the order in which a tick runs them.
std::span<const Rule<ZorvaWorld>> WorldRules();

}  // namespace Zorva
