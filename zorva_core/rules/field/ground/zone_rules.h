#pragma once
#include <map>
#include <string_view>
#include <vector>
#include "velmora/random/random.h"
#include "zorva_core/world/arena.h"

namespace Zorva::FieldGenerator {

/// The spawn points of a part of a field, or of a room, of which a script says who comes.
struct FieldZone {
    std::vector<const Entity<SpawnInfo>*> mobs;
    std::map<ChestType, std::vector<const Entity<SpawnInfo>*>> chests;

    /// Points for other kinds of things are passed over.
    void AddMob(const Entity<SpawnInfo>& spawn);
    void AddChest(const Entity<SpawnInfo>& spawn);
    bool IsEmpty() const { return mobs.empty() && chests.empty(); }
};

/// Runs a script, and puts the mobs and chests that it chose on points of the zone drawn by chance, as seen from the frame in which the
/// points are described. Those without a point do not come. Returns the mobs.
std::vector<Entity<Field>*> DistributePool(Arena& field, IQXRandom& random, FieldZone& zone, std::string_view poolScript, uint32_t zoneId,
                                           const FixedPlacement& frame = FixedPlacement::zero);

}  // namespace Zorva::FieldGenerator
