#pragma once
#include "Game/scenes/arena/view/location_view.h"
#include "Game/scenes/arena/view/regions.h"
#include "platform/scene/world.h"

namespace Game {

/// People are the brightest in a place: things keep to the colours of steel, with a little of their own.
Platform::Rgba QuietColourOf(std::string_view key);

/// Builds what does not move: ground, walls, lamps, and what only stands about. `rooms` tells the region of each room of the place.
void BuildPlace(const Zorva::Arena& field, const LocationView& view, const Regions& regions, Platform::World& scene,
                std::vector<uint16_t>& rooms);

}  // namespace Game
