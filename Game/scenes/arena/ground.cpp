#include "Game/scenes/arena/ground.h"

#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/arena.h"

namespace Game {
using namespace Platform;
using namespace Zorva;

Place BuildPlace(const Arena& field) {
    Place place;
    const auto& size = field.info[FieldInfo::size];
    place.rooms.push_back({"slabs", {0, 0, float(size.w), float(size.h)}});
    place.lamps.push_back({{float(size.w) / 2, 6, float(size.h) / 2}, 30, 0.5f, 0xFFF2E0});
    return place;
}

}  // namespace Game
