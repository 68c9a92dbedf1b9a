#pragma once
#include "velmora/random/random.h"
#include "zorva_core/world/arena.h"

/// Fills new fields from their design. What is made, in which order, and every draw are the same on client and server.
namespace Zorva::FieldGenerator {

void Generate(Arena& field, IQXRandom& random);

/// The placement of a spawn point. One with a spread lies on a circle around it and is turned: two draws, angle first.
FixedPlacement RollPlacement(const Entity<SpawnInfo>& spawn, IQXRandom& random);
/// What consists of a template alone; nobody, and no draw, where the spawn point names none.
Entity<Field>& CreateSimple(Arena& field, IQXRandom& random, const Entity<SpawnInfo>& spawn);

}  // namespace Zorva::FieldGenerator
