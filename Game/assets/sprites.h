#pragma once
#include <string>

#include "Game/assets/sprite_names.h"
#include "velmora/ecs/entity.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

namespace Game::Sprites {

/// For a name that may be missing in the design data.
inline std::string_view Get(std::string_view name) { return name.empty() ? Default : name; }

std::string_view GetVendorLogo(Zorva::ItemLogo logo);
/// Empty for what has no mark on the map.
std::string_view GetBenchMinimapName(Zorva::BenchType type);

}  // namespace Game::Sprites

namespace Game {

/// The picture of an item: its own, or that of its name.
const std::string& GetIconName(const Velmora::Entity<Zorva::ItemInfo>& item);

}  // namespace Game
