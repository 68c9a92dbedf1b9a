#pragma once
#include "zorva_core/world/arena.h"

/// Chests, and what happens when they open.
namespace Zorva::ChestExtensions {

const Entity<ChestInfo>& GetChestInfo(const Arena& field, const Entity<Field>& chest);

/// What the player will get: nothing, something to look through, everything at once, or charge for his body.
UnlockResult GetUnlockResult(const Arena& field, const Entity<Field>& chest);
/// A chest that hands out all at once stays locked when not everything fits into the player's bag. One that charges him does so a
/// little later.
void UnlockChestBy(Arena& field, Entity<Field>& chest, Entity<Field>& myAgent);
/// Tells of a chest that is open now.
void ReportOpened(ZorvaWorld& world, const Entity<ChestInfo>& info);

}  // namespace Zorva::ChestExtensions
