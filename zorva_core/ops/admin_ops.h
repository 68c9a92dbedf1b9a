#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/ops/command_writer.h"

namespace Zorva {

/// Shortcuts for those who try the game out. They write commands as the player does; in production most of these have no rule
/// that would carry them out.
class ZorvaCoreAdminOps : CommandWriter {
public:
    explicit ZorvaCoreAdminOps(ZorvaWorld& world) : CommandWriter(world) {}

    void GiveItem(const Input::AdminGiveItem& item) { Write(Input::adminGiveItem, item); }
    void SetItem(const InventorySlot& slot, int32_t itemId, uint32_t count);
    void GiveInbox(int32_t itemId, uint32_t count) { Write(Input::adminGiveInboxItem, itemId, count); }
    void CleanInventory() { Write(Input::adminCleanInventory); }
    void FillCollection(uint32_t benchId) { Write(Input::adminFillCollection, benchId); }
    void BuyAllBenches() { Write(Input::adminBuyAllBenches); }

    void AddXp(uint32_t xp) { Write(Input::adminAddXp, xp); }
    void AddLevel() { Write(Input::adminAddLevel); }
    void AddMoney(uint32_t creds, uint32_t coins, uint32_t tokens) { Write(Input::adminAddMoney, coins, creds, tokens); }
    void AddCharge() { Write(Input::adminCharge); }
    void LearnPerk(uint32_t perkId) { Write(Input::adminLearnPerk, perkId); }
    void LearnAllPerks() { Write(Input::adminLearnAllPerks); }
    void RecoverHealth() { Write(Input::adminRecoverHealth); }
    void DecreaseHealth() { Write(Input::adminDecreaseHealth); }
    void DecreaseSatiety() { Write(Input::adminDecreaseSatiety); }
    void AddToxicity() { Write(Input::adminAddToxicity); }
    /// Makes the player's figure faster or slower until the design data is loaded again. Only this client knows.
    void ChangeSpeed(int32_t delta);

    void KillAround() { Write(Input::adminKillAround); }
    void DropLocation() { Write(Input::adminDropLocation); }
    void ArriveFree() { Write(Input::adminArriveFree); }
    void HackCarWithoutLimits() { Write(Input::adminHackCarWithoutLimits); }

    void StoryMode(int32_t task) { Write(Input::adminStoryMode, task); }
    void FastTrack() { Write(Input::fasttrack); }
    void StartMission() { Write(Input::adminStartMission); }
    void FinishQuestChapter() { Write(Input::adminFinishQuestChapter); }
    void LeaderboardInc() { Write(Input::adminLeaderboardInc); }
    void AddRewardsCompToLB(uint32_t leaderboardId) { Write(Input::adminAddRewardsCompToLB, leaderboardId); }
    void ReserAds() { Write(Input::adminResetAds); }
    void ResetDailyGift() { Write(Input::adminResetDailyGift); }
    void SetFennic(uint32_t level, bool isRewarded) { Write(Input::adminSetFennic, level, isRewarded); }
};

/// What only the local game offers.
class ZorvaCoreDebugOps {
public:
    explicit ZorvaCoreDebugOps(ZorvaRefsWorld& refs) : _refs(refs) {}

    void SetBackupChance(uint32_t percent);

private:
    ZorvaRefsWorld& _refs;
};

namespace AdminExtensions {
/// Everything about what stands in a field, for the eyes of a tester.
std::string ToJson(const Entity<Field>& entity);
}  // namespace AdminExtensions

}  // namespace Zorva
