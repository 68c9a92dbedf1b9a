#include "zorva_core/rules/story/quest_reward_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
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

namespace {

template <class F>
void ForReward(const Entity<QuestInfo>& info, QuestRewardType type, F take) {
    if (int(type) & int(QuestRewardType::Free)) std::ranges::for_each(info[QuestInfo::rewardFree], take);
    if (int(type) & int(QuestRewardType::Paid)) std::ranges::for_each(info[QuestInfo::rewardPaid], take);
}

}  // namespace

CanTakeRewardResult CanTakeQuestReward(const ZorvaWorld& world, const Entity<Quest>& quest) {
    const auto& info = world.refs.quests[quest.Id()];
    const QuestRewardType type = GetAvailableQuestRewardType(world, quest);
    if (type == QuestRewardType::None || !info.Has(QuestInfo::rewardFree, QuestInfo::rewardPaid)) return CanTakeRewardResult::NotOk;
    size_t count = 0;
    ForReward(info, type, [&](const InventoryStack&) { ++count; });
    const bool hasRoom = InventoryExtensions::CanAcceptStacks(world, {world.me(), User::inventory}, count);
    return hasRoom ? CanTakeRewardResult::Ok : CanTakeRewardResult::NoRoom;
}

void TakeQuestReward(ZorvaWorld& world, const Input::GetQuestReward& command) {
    auto& quest = world.quests[command.questId];
    if (CanTakeQuestReward(world, quest) != CanTakeRewardResult::Ok) return;
    const int type = int(GetAvailableQuestRewardType(world, quest));
    const Bag bag(world.me(), User::inventory);
    ForReward(world.refs.quests[quest.Id()], QuestRewardType(type),
              [&](const InventoryStack& stack) { bag.Set(*InventoryExtensions::FindEmptySlot(world, bag), stack); });
    if (type & int(QuestRewardType::Free)) quest.Ensure(Quest::rewardedFree);
    if (type & int(QuestRewardType::Paid)) quest.Ensure(Quest::rewardedPaid);
}

}  // namespace Zorva::UserExtensions
