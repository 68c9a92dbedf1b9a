#pragma once

namespace Zorva {

class ZorvaRefsWorld;

/// Gives the design data's scripts the game's own kinds of nodes, and adds the scripts that are written in C++. What they need of the
/// player's world are services of the context: IQXRandom, Entity<User>, Space<Tome>, Space<Task>, Space<Market>. As owner they know
/// StackPool, ZonePool, Entity<Field> and Entity<User>; with another one they do nothing.
void AddGameNodes(ZorvaRefsWorld& refs);

}  // namespace Zorva
