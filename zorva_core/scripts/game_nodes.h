#pragma once
#include "velmora/scripts/registry.h"

namespace Zorva {

class ZorvaRefsWorld;

/// Adds the game's own kinds of nodes and the scripts that are written in C++. What they need of the player's world are
/// services of the context: IQXRandom, Entity<User>, Space<Tome>, Space<Task>, Space<Market>. As owner they know
/// StackPool, ZonePool, Entity<Field> and Entity<User>; with another one they do nothing.
void AddGameNodes(Velmora::Script::Registry& registry, const ZorvaRefsWorld& refs);

}  // namespace Zorva
