#include "zorva_core/core/arena.h"
#include <string>

namespace Zorva {

Arena::Arena(ZorvaWorld& world, Entity<Location>& location, const Entity<FieldInfo>& info)
    : Space<Field>(world.currentTick), world(world), location(location), info(info) {}

Entity<Field>& Arena::FindByName(std::string_view label) {
    for (auto [entity, ident] : With(Field::ident))
        if (ident.name == label) return entity;
    return (*this)[0];
}

Entity<Field>& Arena::Ensure(std::string_view label) {
    auto& found = FindByName(label);
    return found ? found : Create().Set(Field::ident, {std::string(label)});
}

}  // namespace Zorva
