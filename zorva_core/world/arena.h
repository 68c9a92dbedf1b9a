#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include "velmora/ecs/entity.h"
#include "velmora/navigation/nav_grid.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/world/world.h"

namespace Zorva {

/// The inside of one location: its agents, benches, loot and all else that the field's rules move. It is made when somebody
/// first asks for it, lies in the location's "field" component, and passes its changes on to it.
class Arena : public Space<Field> {
public:
    using NamedAreas = std::map<std::string, FixedAreaAid, std::less<>>;

    Arena(ZorvaWorld& world, Entity<Location>& location, const Entity<FieldInfo>& info);
    /// The inside of this location, made if it has none. Throws when the location is gone.
    static Arena& Of(Entity<Location>& location);
    /// For whoever may outlive it. Null when the location has none.
    static std::shared_ptr<Arena> Share(const Entity<Location>& location);

    ZorvaWorld& world;
    Entity<Location>& location;
    const Entity<FieldInfo>& info;
    NavGrid grid;                 // without obstacles at first
    const NamedAreas namedAreas;  // as the design data marks them
    SystemDirectory systems;      // the field's rules that are more than a function

    using Space<Field>::Ensure;
    /// The first entity of this name, made when there is none.
    Entity<Field>& Ensure(std::string_view label);
};

}  // namespace Zorva
