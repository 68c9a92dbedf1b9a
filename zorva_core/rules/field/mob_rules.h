#pragma once
#include "zorva_core/world/arena.h"

namespace Zorva::FieldExtensions {

/// The design of a mob or of the player's agent. Other things have none.
const Entity<MobInfo>& GetMobInfo(const Arena& field, const Entity<Field>& entity);

}  // namespace Zorva::FieldExtensions
