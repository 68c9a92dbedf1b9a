#pragma once
#include <string_view>
#include "velmora/ecs/entity.h"
#include "zorva_core/core/world.h"
#include "zorva_core/spaces/field.h"

namespace Zorva {

/// The inside of one location: its agents, benches, loot and all else that the field's rules move. It is made when somebody
/// first asks for it, lies in the location's "field" component, and passes its changes on to it.
class Arena : public Space<Field> {
public:
    Arena(ZorvaWorld& world, Entity<Location>& location, const Entity<FieldInfo>& info);

    ZorvaWorld& world;
    Entity<Location>& location;
    const Entity<FieldInfo>& info;

    /// The first entity of this name, or one that lacks everything.
    Entity<Field>& FindByName(std::string_view label);
    const Entity<Field>& FindByName(std::string_view label) const { return const_cast<Arena*>(this)->FindByName(label); }
    using Space<Field>::Ensure;
    Entity<Field>& Ensure(std::string_view label);
};

}  // namespace Zorva
