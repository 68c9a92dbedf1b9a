#pragma once
#include "zorva_core/spaces/enums.h"
#include "zorva_core/world/world.h"

namespace Zorva::UserExtensions {

/// What there is to get for a quest: the reward for all, and the one for those who have paid for quests of its tier.
QuestRewardType GetAvailableQuestRewardType(const ZorvaWorld& world, const Entity<Quest>& quest);

}  // namespace Zorva::UserExtensions
