#pragma once
#include "velmora/random/random.h"
#include "zorva_core/world/arena.h"

/// How mobs, chests, shops and all else come into a field. What the design does not describe well enough is logged, and nobody comes.
namespace Zorva::FieldGenerator {

/// The placement of a spawn point. One with a spread lies on a circle around it and is turned: two draws, angle first.
FixedPlacement RollPlacement(const Entity<SpawnInfo>& spawn, IQXRandom& random);

/// Without an id it is the spawn point's own mob. Friends talk if they have something to say; all others are enemies and go back to
/// their place when nobody is left to fight.
Entity<Field>& CreateMob(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn, const FixedPlacement& place, uint32_t mobId = 0);
/// Without an id it is the spawn point's own chest. Some chests are vending machines.
Entity<Field>& CreateChest(Arena& field, const Entity<SpawnInfo>& spawn, const FixedPlacement& place, uint32_t chestId = 0);
/// A shop, a machine, a door to elsewhere: what the spawn point names of such things.
Entity<Field>& CreateCustom(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn);
/// The start room is open at once; what is in others comes when they open.
Entity<Field>& CreateRoom(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn);
Entity<Field>& CreateDoor(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn);
/// What consists of a template alone; nobody, and no draw, where the spawn point names none.
Entity<Field>& CreateSimple(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn);

}  // namespace Zorva::FieldGenerator
