#include "zorva_core/rules/field/bench_rules.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::BenchExtensions {

bool IsCapsule(const Entity<Field>& entity) { return entity[Field::bench].benchId != 0 && entity[Field::bench].type == BenchType::Capsule; }

uint32_t GetBenchTier(const Arena& field, const Entity<Field>& bench) {
    return field.world.refs.benches[bench[Field::bench].benchId][BenchInfo::bench].tier;
}

}  // namespace Zorva::BenchExtensions
