#pragma once
#include "zorva_core/world/arena.h"

/// A blow or a shot: it falls in one tick of the activity, and hits also who has run away by then.
namespace Zorva::Activities {

ActivityAction Attack(Arena& field, Entity<Field>& agent, Tick started);

}  // namespace Zorva::Activities
