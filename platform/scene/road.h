#pragma once
#include <span>
#include <string_view>
#include <vector>

#include "platform/scene/solids.h"

namespace Platform {

/// A car on a road, by the key of its model.
struct RoadCar {
    std::string_view key;
    Vec2 place;               // metres: across from the middle of the road, and along it
    Rgba colour;              // transparent: the first of its model
    float turn = 0, dip = 0;  // degrees to the right, and nose down
    bool isOncoming = false, isBraking = false, isMarked = false;
};

/// A drive as it is seen at one moment. The picture depends on these values only, so the same road looks the same each time.
struct Road {
    float hour = 22, rain = 0;
    Vec3 eye{6, 2.1f, 0};  // x across, z along the road
    float angle = 55;      // the view from top to bottom
    float speed = 20;      // metres a second: how far things smear
    float time = 0;
    std::vector<RoadCar> cars;  // the first is the player's

    void Paint(Painter& painter, const Rect& view) const;
};

/// Where along the road a drive begins that ends in a district after so many metres: in "Downtown", "Slum", "Harbour" or "Suburb".
float StartFor(std::string_view district, float metres);

/// Seen from where it stands; `passing` is how far the last lamp lies behind its middle, in parts of their distance.
void PaintCar(Solids& solids, const RoadCar& car, const Light& light, float night, float passing);
Rgba UnderOf(std::string_view key);                // the light beneath a model; transparent without
Rgba PaintOf(std::string_view key, size_t which);  // one of its four colours

}  // namespace Platform
