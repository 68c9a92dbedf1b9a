#pragma once
#include <cstdint>
#include <initializer_list>
#include <string_view>

#include "platform/services/phone.h"

namespace Game {

using TrackValue = Platform::IAnalytics::Value;

enum class BankOpenTrigger : int32_t { Arena, Map, Voucher, Invite, InjectorInventory, VaultHomeLoc };

/// What no rule of the game knows of, but a screen. The names are those of the service that counts.
class SpecialTracker {
public:
    /// What a player looks like; -1 is left out.
    struct Look {
        int32_t gender = -1, face = -1, skinColor = -1, hair = -1, hairColor = -1, beard = -1;
    };
    void TrackCreate(const Look& look) { TellLook("create", look); }
    void TrackLook(const Look& look) { TellLook("edit", look); }
    void TrackPaint(int64_t itemId, int64_t oldColor, int64_t paintId) {
        Tell("paint", {{"action", "equip"}, {"item_id", itemId}, {"old_color", oldColor}, {"paint_id", paintId}});
    }
    void TrackLearnPerk(int64_t perkId, int64_t playerPerkLvl) {
        Tell("learn", {{"action", "passive"}, {"perk_id", perkId}, {"player_perk_lvl", playerPerkLvl}});
    }
    void TrackGift(int64_t itemId, int64_t vendingRate, int64_t freeSlotsCount, double daysToReroll) {
        Tell("gift", {{"action", "receive"},
                      {"item_id", itemId},
                      {"vending_rate", vendingRate},
                      {"free_slots_count", freeSlotsCount},
                      {"days_to_reroll", daysToReroll}});
    }
    void TrackBenchInteraction(std::string_view benchName, int64_t index) {
        Tell("task2", {{"action", "interact"}, {"bench", benchName}, {"index", index}});
    }
    void TrackNotificationLaunch(std::string_view code, int64_t id) {
        Tell("notification", {{"action", "launch"}, {"label", code}, {"value", id}});
    }
    void TrackNotificationEnableChanged(std::string_view code, bool isOn) {
        Tell("notification", {{"action", "enabled"}, {"label", code}, {"enable", int64_t{isOn}}});
    }
    void TrackBankOpen(BankOpenTrigger openTrigger) {
        constexpr std::string_view names[] = {"Arena", "Map", "Voucher", "Invite", "InjectorInventory", "VaultHomeLoc"};
        Tell("bank", {{"action", "open"}, {"trigger", names[size_t(openTrigger)]}});
    }
    void TrackDialogSkipped(std::string_view dialog) { Tell("dialog", {{"action", "dialog_skip"}, {"label", dialog}}); }
    void TrackChatSkipped(std::string_view dialog) { Tell("dialog", {{"action", "chat_skip"}, {"label", dialog}}); }
    void TrackAdStart() { Tell("ad", {{"action", "start"}}); }
    void TrackAdFinish() { Tell("ad", {{"action", "finish"}}); }
    void TrackIdfaRequest() { Tell("idfa", {{"action", "request"}}); }
    void TrackIdfaStatus(std::string_view status) { Tell("idfa", {{"action", "status"}, {"label", status}}); }

protected:
    ~SpecialTracker() = default;
    virtual void TrackSpecial(std::string_view event, std::span<const TrackValue> values) = 0;

private:
    void Tell(std::string_view event, std::initializer_list<TrackValue> values) { TrackSpecial(event, {values.begin(), values.size()}); }
    void TellLook(std::string_view action, const Look& look);
};

}  // namespace Game
