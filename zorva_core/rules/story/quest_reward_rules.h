#pragma once
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

namespace Zorva::UserExtensions {

/// What there is to get for a quest: the reward for all, and the one for those who have paid for quests of its tier.
QuestRewardType GetAvailableQuestRewardType(const ZorvaWorld& world, const Entity<Quest>& quest);
/// Whether the player can take that now. A quest of the design data that lacks one of the two rewards gives none.
enum class CanTakeRewardResult { Ok, NotOk, NoRoom };
CanTakeRewardResult CanTakeQuestReward(const ZorvaWorld& world, const Entity<Quest>& quest);
/// Puts all of that into the player's bag, or nothing when it does not fit.
void TakeQuestReward(ZorvaWorld& world, const Input::GetQuestReward& command);

}  // namespace Zorva::UserExtensions
