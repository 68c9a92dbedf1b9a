#include "zorva_core/rules/story/quest_reward_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/spaces/quest.h"
#include "zorva_core/spaces/quest_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::UserExtensions {

QuestRewardType GetAvailableQuestRewardType(const ZorvaWorld& world, const Entity<Quest>& quest) {
    const auto& info = world.refs.quests[quest.Id()];
    const auto& chapter = info.Has(QuestInfo::chapter) ? info : world.refs.quests[info[QuestInfo::parent].id];
    const uint32_t tier = chapter[QuestInfo::tier].value;
    if (!quest.Has(Quest::completed) || tier == 0) return QuestRewardType::None;
    const bool isFree = !quest.Has(Quest::rewardedFree);
    const bool isPaid = !quest.Has(Quest::rewardedPaid) && HasTier(world.me()[User::questPremium], tier);
    return QuestRewardType(int(isFree) * int(QuestRewardType::Free) + int(isPaid) * int(QuestRewardType::Paid));
}

}  // namespace Zorva::UserExtensions
