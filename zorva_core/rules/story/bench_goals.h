#pragma once
#include "zorva_core/rules/story/goal.h"

namespace Zorva {

/// The player orders a bench at the computer, puts it together and uses it from then on.
Routine CompleteBench(Goal& goal, std::string_view benchName, bool hasMarkerOnComputer = false);

}  // namespace Zorva
