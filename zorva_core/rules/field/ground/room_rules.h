#pragma once
#include <string_view>
#include "zorva_core/world/arena.h"

namespace Zorva::FieldExtensions {

/// The point of this name in the template of a room or of another thing; nobody, and a line in the log, when there is none.
const Entity<SpawnInfo>& FindSpawnPoint(const Arena& field, const Entity<Field>& target, std::string_view name);

}  // namespace Zorva::FieldExtensions

/// Rooms, and the doors between them. What is in a room comes when it opens, and a room stays open.
namespace Zorva::RoomExtensions {

void OpenRoom(Arena& field, Entity<Field>& room);
/// Opens all rooms behind it, and clears the way.
void OpenDoor(Arena& field, Entity<Field>& door);
/// Locks the door and puts it in the way again. The player cannot open it any more: only a story can.
void CloseDoor(Arena& field, Entity<Field>& door);

/// The place of this name in a room, as the field sees it.
FixedPlacement GetGlobalPlacementForSpawnPoint(const Arena& field, const Entity<Field>& room, std::string_view spawnPoint);

}  // namespace Zorva::RoomExtensions
