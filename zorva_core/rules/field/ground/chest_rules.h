#pragma once
#include "zorva_core/world/arena.h"

/// Chests, and what happens when they open.
namespace Zorva {
namespace ChestExtensions {

const Entity<ChestInfo>& GetChestInfo(const Arena& field, const Entity<Field>& chest);

/// What the player will get: nothing, something to look through, everything at once, or charge for his body.
UnlockResult GetUnlockResult(const Arena& field, const Entity<Field>& chest);
/// A chest that hands out all at once stays locked when not everything fits into the player's bag. One that charges him does so a
/// little later.
void UnlockChestBy(Arena& field, Entity<Field>& chest, Entity<Field>& myAgent);
/// Tells of a chest that is open now.
void ReportOpened(ZorvaWorld& world, const Entity<ChestInfo>& info);

}  // namespace ChestExtensions

namespace FieldExtensions {

/// The player begins to open a lock, by looting or unlocking. Who cannot use what the chest holds is told so.
void TryStartUnlockActivity(Arena& field, Entity<Field>& target, Entity<Field>& myAgent, ActivityType activity);
/// Makes something that the player can open at a touch.
Entity<Field>& SetSimpleInteraction(Entity<Field>& entity);

}  // namespace FieldExtensions
}  // namespace Zorva
