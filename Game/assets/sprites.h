#pragma once
#include "Game/assets/sprite_names.h"
#include "zorva_core/spaces/enums.h"

namespace Game::Sprites {

/// For a name that may be missing in the design data.
inline std::string_view Get(std::string_view name) { return name.empty() ? Default : name; }

std::string_view GetVendorLogo(Zorva::ItemLogo logo);
/// Empty for what has no mark on the map.
std::string_view GetBenchMinimapName(Zorva::BenchType type);

}  // namespace Game::Sprites
