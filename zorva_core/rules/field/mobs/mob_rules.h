#pragma once
#include "velmora/random/random.h"
#include "zorva_core/world/arena.h"

namespace Zorva {
namespace FieldExtensions {

/// The design of a mob or of the player's agent. Other things have none.
const Entity<MobInfo>& GetMobInfo(const Arena& field, const Entity<Field>& entity);
MobType GetMobType(const Arena& field, const Entity<Field>& entity);

}  // namespace FieldExtensions

namespace MobInfoExtensions {

/// Some templates stand for a man or a woman: which of them comes is drawn. All others are what they are, without a draw.
uint32_t GetActualPrefabId(uint32_t prefabId, IQXRandom& random);

}  // namespace MobInfoExtensions
}  // namespace Zorva
