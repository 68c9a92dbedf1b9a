#include "zorva_core/world/arena.h"
#include "velmora/errors.h"
#include "velmora/text.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/spawn_info.h"

namespace Zorva {
namespace {

NavGrid GridOf(const Entity<FieldInfo>& info) {
    constexpr uint8_t cellsPerUnit = 4;
    const auto* size = info.Get(FieldInfo::size);
    if (!size) throw InvalidOperationError("No field size provided");
    return {size->w, size->h, cellsPerUnit};
}

Arena::NamedAreas NamedAreasOf(const Entity<FieldInfo>& info) {
    Arena::NamedAreas areas;
    const auto& spawns = info[FieldInfo::spawnInfoSubspace];
    for (const auto& [spawn, ident, place, area] : spawns.With(SpawnInfo::ident, SpawnInfo::placement, SpawnInfo::namedArea)) {
        const FixedArea marked{{place.x, place.y, place.r}, {area.rx, area.ry}, area.shape};
        if (!areas.try_emplace(ident.name, marked).second) throw DuplicateKeyError(Format("The field has two areas named {0}", ident.name));
    }
    return areas;
}

}  // namespace

Arena::Arena(ZorvaWorld& world, Entity<Location>& location, const Entity<FieldInfo>& info)
    : Space<Field>(world.currentTick), world(world), location(location), info(info), grid(GridOf(info)), namedAreas(NamedAreasOf(info)) {}

Arena& Arena::Of(Entity<Location>& location) {
    if (!location) throw InvalidOperationError("The location is gone");
    return static_cast<Arena&>(location.Edit(Location::field));
}

std::shared_ptr<Arena> Arena::Share(const Entity<Location>& location) {
    const auto* nested = static_cast<const NestedSpace*>(location.EntityCore::Get(Location::field.slot));
    return nested ? std::static_pointer_cast<Arena>(nested->space) : nullptr;
}

Entity<Field>& Arena::Ensure(std::string_view label) {
    auto& found = FindByName(label);
    return found ? found : Create().Set(Field::ident, {std::string(label)});
}

}  // namespace Zorva
