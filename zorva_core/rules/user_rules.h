#pragma once
#include "velmora/ecs/entity.h"
#include "zorva_core/core/prices.h"
#include "zorva_core/spaces/common.h"

/// What the player is, has and may do.
namespace Zorva::UserExtensions {

/// Tier 0 needs no pass.
bool HasTier(const Pass& pass, uint32_t tier);

/// What the player may deposit at this level.
Prices::Deposit GuessDeposit(const Entity<User>& user);

}  // namespace Zorva::UserExtensions
