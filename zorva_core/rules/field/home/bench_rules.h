#pragma once
#include <vector>
#include "zorva_core/spaces/market.h"
#include "zorva_core/world/arena.h"

/// What the player can work at: weapon benches, capsules, lockers and the like. The design has a record for each level of a bench. One
/// that is not built yet is a building site: it has no level, and its next one is the first.
namespace Zorva::BenchExtensions {

/// Whether it is such a bench and ready to work at.
bool IsBuilt(const Entity<Field>& entity, BenchType type);
/// Where perks are identified, learned, implanted and taken out.
inline bool IsCapsule(const Entity<Field>& entity) { return IsBuilt(entity, BenchType::Capsule); }
/// The bench's level; one that lacks everything for a building site.
const Entity<BenchInfo>& GetBenchInfo(const Arena& field, const Entity<Field>& bench);
/// How far the bench is upgraded; 0 for a building site.
uint32_t GetBenchTier(const Arena& field, const Entity<Field>& bench);
/// Some items need a good bench.
bool IsBenchTierMatchItemTier(const Arena& field, const Entity<Field>& bench, const Entity<ItemInfo>& item);

/// Gives a bench what its type and level have: slots, and a collection for the next level. What lies in slots that it has no more stays
/// until it is taken out. A charger begins anew.
Entity<Field>& EnsureBenchComponents(Arena& field, Entity<Field>& bench);
/// Its next level and its slots alone, for a bench that stands already: its design may have changed since.
void FitToDesign(Arena& field, Entity<Field>& bench);

/// Where the benches stand that were built from any level of this one; null when there are none.
const Market::Built* GetBuiltBenchComp(const ZorvaWorld& world, uint32_t benchId);
/// Those of them that stand in this field.
std::vector<Entity<Field>*> FindBuilt(Arena& field, uint32_t benchId);
/// For who drops a location: what stood in this field is built no more, and comes again in the next one.
void ForgetBuilt(ZorvaWorld& world, uint32_t fieldInfoId);

bool IsVaultBuyed(const ZorvaWorld& world);

}  // namespace Zorva::BenchExtensions
