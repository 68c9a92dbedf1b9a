#pragma once
#include <string_view>
#include <vector>

#include "zorva_core/world/arena.h"

namespace Gallery {

struct ShownBench {
    std::string_view name;
    const Zorva::Entity<Zorva::Field>* bench;
};
/// Benches at rest and at work, and some that are to be built.
std::vector<ShownBench> PutBenches(Zorva::ZorvaWorld& world);

}  // namespace Gallery
