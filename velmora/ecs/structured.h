#pragma once
#include "velmora/ecs/space_core.h"
#include "velmora/wire/json.h"

/// Spaces as dictionaries: entity id, component name, field name. The offline save is written and loaded so.
namespace Velmora {

void WriteSpace(SkarnJsonWriteStream& out, const SpaceCore& space);
void WriteEntity(SkarnJsonWriteStream& out, const EntityCore& entity);
/// The component must be there.
void WriteComponent(SkarnJsonWriteStream& out, const EntityCore& entity, unsigned slot);

/// Adds to what is there. Names that no component has are passed over, and so are entries without a value; an entry of the
/// wrong type raises InvalidCastError. False when something was passed over that may matter to another version of the game.
bool LoadSpace(const Dict& node, SpaceCore& space);
bool LoadEntity(const Dict& node, EntityCore& entity);
/// The same for a design table, where a component that is no dictionary is passed over too.
void LoadTable(const Dict& node, SpaceCore& table);

}  // namespace Velmora
