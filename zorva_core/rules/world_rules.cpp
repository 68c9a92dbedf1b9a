#include "zorva_core/rules/world_rules.h"
#include <algorithm>
#include "zorva_core/rules/admin/admin_rules.h"
#include "zorva_core/rules/economy/bank_ads.h"
#include "zorva_core/rules/economy/daily_gift.h"
#include "zorva_core/rules/economy/inbox_rules.h"
#include "zorva_core/rules/economy/order_rules.h"
#include "zorva_core/rules/field/field_manage_system.h"
#include "zorva_core/rules/field/fight/weapon_exchange.h"
#include "zorva_core/rules/inventory/item_moves.h"
#include "zorva_core/rules/map/enter_rules.h"
#include "zorva_core/rules/map/pin_rules.h"
#include "zorva_core/rules/map/ride_rules.h"
#include "zorva_core/rules/map/tension_rules.h"
#include "zorva_core/rules/player/appearance_rules.h"
#include "zorva_core/rules/player/growth_rules.h"
#include "zorva_core/rules/player/implant_rules.h"
#include "zorva_core/rules/player/player_creation.h"
#include "zorva_core/rules/player/popup_rules.h"
#include "zorva_core/rules/player/rebirth_rules.h"
#include "zorva_core/rules/story/leaderboard_rules.h"
#include "zorva_core/rules/story/mission_life.h"
#include "zorva_core/rules/story/quest_reward_rules.h"
#include "zorva_core/rules/story/quest_rules.h"
#include "zorva_core/rules/story/story_rules.h"
#include "zorva_core/rules/story/task_life.h"
#include "zorva_core/rules/story/task_routine_system.h"
#include "zorva_core/rules/story/task_rules.h"
#include "zorva_core/rules/story/tome_rules.h"
#include "zorva_core/rules/upkeep/money_audit.h"
#include "zorva_core/rules/upkeep/player_upkeep.h"
#include "zorva_core/rules/upkeep/upkeep_rules.h"
#include "zorva_core/world/world.h"

namespace Zorva {
namespace {

using namespace UpkeepRules;

/// Rules run from top to bottom. Commands that move the player come before the field's rules; counters come after whatever raises
/// their events.
constexpr Rule<ZorvaWorld> rules[] = {
    {"UpdateGiftSystem"},  // has nothing to do any more
    {"PinsCreateSystem", AtStart<CreatePins>},
    {"TrackFunnelSystem", AtStart<ReportConnected>},
    {"StorySystem", AtStart<StoryRules::TellWhatIsMissing>},
    {"MarketSystem", AtStart<GrowMarket>},
    {"EventsClearSystem", EachTick<ClearEvents>},
    {"ConsumeBlockRemoveSystem", EachTick<PlayerUpkeep::RemoveConsumeBlock>},
    {"SuperHitBlockRemoveSystem", EachTick<PlayerUpkeep::RemoveSuperHitBlock>},
    {"DailyTaskSystem", EachTick<TaskLife::RenewDailyTasks>},
    {"RideSystem", EachTick<EndRide>},
    {"HideInactivePinsSystem", EachTick<HideInactivePins>},
    {"DecreaseTensionSystem", EachTick<DecreaseTension>},
    {"TimelineCommandSystem", OnCommand<Input::timeline, StoryRules::EndTimeline>},
    {"EnterCommandSystem", OnCommand<Input::enter, MapExtensions::Enter>},
    {"ReadyCommandSystem", OnCommand<Input::ready, UserExtensions::GetReady>},
    {"LeaveCommandSystem", OnCommand<Input::leave, MapExtensions::Leave>},
    {"ParticipateCommandSystem", OnCommand<Input::participate, LeaderboardExtensions::Participate>},
    {"TakeDay5RewardCommandSystem", OnCommand<Input::takeDay5Reward, OrderExtensions::TakeDay5Reward>},
    {"TakeLBRewardCommandSystem", OnCommand<Input::takeLBReward, LeaderboardExtensions::TakeReward>},
    {"LBAwaitRewardPopupShowedCommandSystem", OnCommand<Input::lBAwaitRewardPopupShowed, LeaderboardExtensions::MarkAwaited>},
    {"InjectorOfferShowedCommandSystem", OnCommand<Input::injectorOfferShowed, UserExtensions::MarkInjectorOfferShowed>},
    {"CreatePlayerCommandSystem", OnCommand<Input::createPlayer, UserExtensions::CreatePlayer>},
    {"LookCommandSystem", OnCommand<Input::look, UserExtensions::ChangeLook>},
    {"RenameCommandSystem", OnCommand<Input::rename, UserExtensions::Rename>},
    {"RebornCommandSystem", OnCommand<Input::reborn, UserExtensions::Reborn>},
    {"RideCommandSystem", OnCommand<Input::ride, MapExtensions::Ride>},
    {"ArriveCommandSystem", OnCommand<Input::arrive, MapExtensions::Arrive>},
    {"BuyCommandSystem", OnCommand<Input::buy, OrderExtensions::Buy>},
    {"ReceiveFennicRewardCommandSystem", OnCommand<Input::receiveFennicReward, StoryRules::TakePartnerGift>},
    {"GetQuestRewardCommandSystem", OnCommand<Input::getQuestReward, UserExtensions::TakeQuestReward>},
    {"MarkTutorPopupShowedCommandSystem", OnCommand<Input::markTutorPopupShowed, UserExtensions::MarkTutorPopupShowed>},
    {"MarkOfferPopupShowedCommandSystem", OnCommand<Input::markOfferPopupShowed, UserExtensions::MarkOfferPopupShowed>},
    {"AdvertismentSystem", EachTick<PlayerUpkeep::RenewAds>},
    {"AdminArriveCommandSystem", TestsOnly, OnCommand<Input::adminArriveFree, AdminRules::ArriveFree>},
    {"AdminGiveItemSystem", TestsOnly, OnCommand<Input::adminGiveItem, AdminRules::GiveItem>},
    {"AdminSetItemSystem", TestsOnly, OnCommand<Input::adminSetItem, AdminRules::SetItem>},
    {"AdminResetDailyGiftCommandSystem", TestsOnly, OnCommand<Input::adminResetDailyGift, AdminRules::ResetDailyGift>},
    {"AdminResetAdsCommandSystem", TestsOnly, OnCommand<Input::adminResetAds, AdminRules::ResetAds>},
    {"AdminAddXpCommandSystem", TestsOnly, OnCommand<Input::adminAddXp, AdminRules::AddXp>},
    {"AdminAddLevelCommandSystem", TestsOnly, OnCommand<Input::adminAddLevel, AdminRules::AddLevel>},
    {"AdminAddMoneyCommandSystem", TestsOnly, OnCommand<Input::adminAddMoney, AdminRules::AddMoney>},
    {"AdminAddChargeCommandSystem", TestsOnly, OnCommand<Input::adminCharge, AdminRules::AddCharge>},
    {"AdminLearnPerkCommandSystem", TestsOnly, OnCommand<Input::adminLearnPerk, AdminRules::LearnPerk>},
    {"AdminLearnAllPerksCommandSystem", TestsOnly, OnCommand<Input::adminLearnAllPerks, AdminRules::LearnAllPerks>},
    {"AdminGiveInboxItemSystem", TestsOnly, OnCommand<Input::adminGiveInboxItem, AdminRules::GiveInbox>},
    {"AdminRecoverHealthSystem", TestsOnly, OnCommand<Input::adminRecoverHealth, AdminRules::RecoverHealth>},
    {"AdminDecreaseHealthSystem", TestsOnly, OnCommand<Input::adminDecreaseHealth, AdminRules::DecreaseHealth>},
    {"AdminDecreaseSatietySystem", TestsOnly, OnCommand<Input::adminDecreaseSatiety, AdminRules::DecreaseSatiety>},
    {"AdminAddToxicitySystem", TestsOnly, OnCommand<Input::adminAddToxicity, AdminRules::AddToxicity>},
    {"AdminBuyAllBenchesSystem", TestsOnly, OnCommand<Input::adminBuyAllBenches, AdminRules::BuyAllBenches>},
    {"AdminDropLocationCommandSystem", TestsOnly, OnCommand<Input::adminDropLocation, AdminRules::DropLocation>},
    {"StoryModeAdminCommandSystem", TestsOnly, OnCommand<Input::adminStoryMode, StoryRules::JumpToTask>},
    {"AdminCompleteQuestChapterSystem", TestsOnly, OnCommand<Input::adminFinishQuestChapter, AdminRules::FinishQuestChapter>},
    {"AdminCleanInventorySystem", TestsOnly, OnCommand<Input::adminCleanInventory, AdminRules::CleanInventory>},
    {"AdminLeaderboardIncCommandSystem", TestsOnly, OnCommand<Input::adminLeaderboardInc, AdminRules::LeaderboardInc>},
    {"AdminAddRewardsCompToLBComandSystem", TestsOnly, OnCommand<Input::adminAddRewardsCompToLB, AdminRules::AddRewardsToLB>},
    {"AdminSetFennicCommandSystem", TestsOnly, OnCommand<Input::adminSetFennic, AdminRules::SetFennic>},
    {"BribeCommandSystem", OnCommand<Input::bribe, PinExtensions::Bribe>},
    {"InteruptReloadSystem", OnCommand<Input::dragItem, WeaponExchange::InterruptReload>},
    {"DragItemCommandSystem", OnCommand<Input::dragItem, ItemMoves::Drag>},
    {"MoveItemCommandSystem", OnCommand<Input::moveItem, ItemMoves::Move>},
    {"DropItemSystem", OnCommand<Input::dropItem, ItemMoves::Drop>},
    {"SplitItemSystem", OnCommand<Input::splitItem, ItemMoves::Split>},
    {"TaskStepAdvanceSystem", EachTick<TaskLife::AdvanceSteps>},
    {"TaskCompleteSystem", EachTick<TaskLife::CompleteTasks>},
    {"TaskGiveSystem", Make<TaskGiveSystem>},
    {"LevelupSystem", EachTick<UserExtensions::LevelUp>},
    {"SpeedSystem", EachTick<PlayerUpkeep::SetSpeed>},
    {"HealSystem", EachTick<PlayerUpkeep::Heal>},
    {"FieldManageSystem", Make<FieldManageSystem>},
    {"MaxHealthSystem", EachTick<PlayerUpkeep::SetMaxHealth>},
    {"MaxChargeSystem", EachTick<PlayerUpkeep::SetMaxCharge>},
    {"MaxToxicitySystem", EachTick<PlayerUpkeep::SetMaxToxicity>},
    {"DecreaseStatsSystem", Make<DecreaseStatsSystem>},
    {"InventorySizeSystem", EachTick<PlayerUpkeep::SetInventorySize>},
    {"ExpireBonusSystem", EachTick<PlayerUpkeep::ExpireBonuses>},
    {"PlugCommandSystem", OnCommand<Input::plug, PerkExtensions::Plug>},
    {"UnplugCommandSystem", OnCommand<Input::unplug, PerkExtensions::Unplug>},
    {"GiftReceiveCommandSystem", OnCommand<Input::giftReceive, BankExtensions::ReceiveGift>},
    {"DialogEndCommandSystem", OnCommand<Input::dialogEnd, StoryRules::EndDialog>},
    {"InboxConsumeInjectorCommandSystem", OnCommand<Input::inboxConsumeInjector, InboxExtensions::ConsumeInjector>},
    {"InboxTakeCommandSystem", OnCommand<Input::inboxTake, InboxExtensions::Take>},
    {"InboxAckCommandSystem", OnCommand<Input::inboxAck, InboxExtensions::Acknowledge>},
    {"TaskAckCommandSystem", OnCommand<Input::taskAck, TaskExtensions::Acknowledge>},
    {"AckFennicPopupCommandSystem", OnCommand<Input::ackFennicPopup, StoryRules::AcknowledgePartner>},
    {"PinFocusedCommandSystem", OnCommand<Input::pinFocused, PinExtensions::Focus>},
    {"CarTakeAllCommandSystem", OnCommand<Input::carTakeAll, ItemMoves::TakeAllFromCar>},
    {"TryTrackTaskCommandSystem", OnCommand<Input::tryTrackTask, TaskExtensions::TryTrack>},
    {"MissionTimeoutSystem", Make<MissionTimeoutSystem>},
    {"MissionTodaySpawnedCounterSystem", EachTick<MissionLife::CountDays>},
    {"MissionStartSystem", EachTick<MissionLife::TryStart>},
    {"MissionFinishSystem", EachTick<MissionLife::CleanUp>},
    {"AdminStartMissionCommandSystem", TestsOnly, OnCommand<Input::adminStartMission, StoryRules::StartMission>},
    {"AdminHackCarCommandSystem", TestsOnly, OnCommand<Input::adminHackCarWithoutLimits, AdminRules::HackCar>},
    {"TaskRoutineSystem", Make<TaskRoutineSystem>},
    {"QuestGoalProcessSystem", EachTick<QuestExtensions::CountGoals>},
    {"QuestGoalCompleteSystem", EachTick<QuestExtensions::CompleteQuests>},
    {"QuestChapterFinishSystem", OnChange<&ZorvaWorld::quests, QuestExtensions::FinishChapters>},
    {"QuestChapterStartSystem", OnChange<&ZorvaWorld::quests, QuestExtensions::StartChapter>},
    {"QuestGoalTrackSystem", OnChange<&ZorvaWorld::quests, QuestExtensions::TrackQuest>},
    {"LeaderboardLifecycleSystem", EachTick<LeaderboardExtensions::OpenAndClose>},
    {"LeaderboardGoalProcessSystem", EachTick<LeaderboardExtensions::CountPoints>},
    {"PageAckCommandSystem", OnCommand<Input::pageAck, TomeExtensions::Acknowledge>},
    {"VoucherRemoveSystem", EachTick<PlayerUpkeep::ExpireVoucher>},
    {"AcknowledgeCommandSystem", OnCommand<Input::acknowledge, StoryRules::Acknowledge>},
    {"DailyGiftRollSystem", EachTick<BankExtensions::RollDailyGifts>},
    {"DisposeExpiredLocationSystem", EachTick<DisposeExpiredLocations>},
    {"HackAttemptsIncreaseSystem", Make<HackAttemptsIncreaseSystem>},
    {"HackCarCommandSystem", OnCommand<Input::hackCar, MapExtensions::HackCar>},
    {"AdWatchCommandSystem", OnCommand<Input::adWatch, BankExtensions::WatchTV>},
    {"RateCommandSystem", OnCommand<Input::rate, UserExtensions::Rate>},
    {"CheckTrackedMoneySystem", Make<MoneyAudit>},
};
static_assert(std::size(rules) == 112, "A rule has come or gone: if you meant that, write the new number here");
static_assert(std::ranges::count(rules, Everywhere, &Rule<ZorvaWorld>::scope) == 86,
              "A rule has come or gone: if you meant that, write the new number here");

}  // namespace

std::span<const Rule<ZorvaWorld>> WorldRules() { return rules; }

}  // namespace Zorva
