#pragma once
#include "zorva_core/world/arena.h"

/// What the player can work at: weapon benches, capsules, lockers and the like.
namespace Zorva::BenchExtensions {

/// Where perks are identified, learned, implanted and taken out; not its building site.
bool IsCapsule(const Entity<Field>& entity);
/// How far the bench is upgraded; 0 for a building site.
uint32_t GetBenchTier(const Arena& field, const Entity<Field>& bench);

}  // namespace Zorva::BenchExtensions
