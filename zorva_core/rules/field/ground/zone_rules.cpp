#include "zorva_core/rules/field/ground/zone_rules.h"
#include <algorithm>
#include "velmora/enum_names.h"
#include "velmora/random/random_extensions.h"
#include "velmora/text.h"
#include "zorva_core/rules/field/mobs/spawning_rules.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/pools.h"

namespace Zorva::FieldGenerator {

void FieldZone::AddMob(const Entity<SpawnInfo>& spawn) {
    if (spawn.Has(SpawnInfo::agent)) mobs.push_back(&spawn);
}

void FieldZone::AddChest(const Entity<SpawnInfo>& spawn) {
    if (const auto* kind = spawn.Get(SpawnInfo::chestKind)) chests[kind->val].push_back(&spawn);
}

std::vector<Entity<Field>*> DistributePool(Arena& field, IQXRandom& random, FieldZone& zone, std::string_view poolScript, uint32_t zoneId,
                                           const FixedPlacement& frame) {
    std::vector<Entity<Field>*> mobs;
    if (poolScript.empty()) return mobs;
    auto& world = field.world;
    ZonePool pool;
    world.script.Invoke(poolScript, pool);

    /// One after another, each at its point.
    const auto place = [&](auto& points, const std::vector<uint32_t>& ids, std::string_view issue, auto create) {
        QXRandomExtensions::Shuffle(random, points);
        if (ids.size() > points.size()) world.LogIssue(Format(issue, zoneId, points.size(), poolScript, ids.size()));
        for (size_t i = 0; i < std::min(ids.size(), points.size()); ++i)
            create(*points[i], frame.Transform(RollPlacement(*points[i], random)), ids[i]);
    };
    place(zone.mobs, pool.mobs, "Spawn error: zone {0} has only {1} mob spawn pointsbut script {2} produced {3} mobs",
          [&](const auto& point, const FixedPlacement& at, uint32_t id) {
              if (auto& mob = CreateMob(field, random, point, at, id)) mobs.push_back(&mob);
          });
    for (const auto& [type, ids] : pool.chests) {
        const auto points = zone.chests.find(type);
        if (points == zone.chests.end())
            world.LogIssue(Format("Spawn error: zone {0} has not spawn points for {1}", zoneId, NameOf(type)));
        else
            place(points->second, ids, "Spawn error: zone {0} has only {1} chest spawn pointsbut script {2} produced {3} chests",
                  [&](const auto& point, const FixedPlacement& at, uint32_t id) { CreateChest(field, point, at, id); });
    }
    return mobs;
}

}  // namespace Zorva::FieldGenerator
