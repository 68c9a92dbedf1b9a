#pragma once
#include "Game/scenes/arena/view/location_view.h"

namespace Game {

/// What a place has of its own: it differs from its kind in what is not empty.
struct Face {
    std::string_view field;          // its name, or how that begins; the first counts
    std::string_view district = {};  // for fields that several share: that of the map's place
    std::string_view hung = {}, roof = {}, signs = {}, things = {}, ground = {}, path = {}, patch = {}, panels = {}, block = {}, low = {},
                     mood = {};
    Platform::Rgba wall = {}, air = {};
    std::array<Platform::Rgba, 3> lamps = {};
    Platform::Rgba blockColour = {};

    LocationView On(LocationView kind) const;
};
/// Null for a place that is as others of its kind.
const Face* FindFace(std::string_view field, std::string_view district);

}  // namespace Game
