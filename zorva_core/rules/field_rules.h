#pragma once
#include "zorva_core/rules/rule.h"

namespace Zorva {

class Arena;

/// What happens in the field in which the player is, in the order in which a tick runs it.
std::span<const Rule<Arena>> FieldRules();

}  // namespace Zorva
