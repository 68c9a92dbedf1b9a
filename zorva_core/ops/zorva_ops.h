#pragma once
#include "zorva_core/items/inventory.h"
#include "zorva_core/ops/admin_ops.h"
#include "zorva_core/ops/chat_ops.h"
#include "zorva_core/ops/command_writer.h"

namespace Zorva {

/// Everything that a player can do, and the only way in which the client changes the game. An operation writes one command and
/// returns at once. The next tick's rules carry it out, or refuse it without a word; called again before that, the operation
/// replaces its command.
class ZorvaOps : CommandWriter {
public:
    ZorvaOps(ZorvaWorld& world, ZorvaChatOps& chat) : CommandWriter(world), chat(chat), admin(world) {}

    ZorvaChatOps& chat;
    ZorvaCoreAdminOps admin;

    // Getting about
    void Enter(uint32_t fieldId) { Write(Input::enter, fieldId); }
    void Ready(uint32_t fieldId) { Write(Input::ready, fieldId); }
    /// By an exit or a car, or by none.
    void Leave(const Entity<Field>& target) { Write(Input::leave, target.Id()); }
    void Move(Fixed dx, Fixed dy) { Write(Input::move, dx, dy); }
    void ChangeStage(const Entity<Field>& source) { Write(Input::changeStage, source); }
    void Ride(uint32_t pinId, RideMode mode) { Write(Input::ride, pinId, mode); }
    void Arrive(ArriveMode mode) { Write(Input::arrive, mode); }
    void CarHack() { Write(Input::hackCar); }
    void PinFocused(uint32_t pinId) { Write(Input::pinFocused, pinId); }
    void Bribe(const Entity<Pin>& district, bool byAd) { Write(Input::bribe, district, byAd); }

    // Fighting
    /// At nobody, it hits the air.
    void Attack(const Entity<Field>& target) { Write(Input::attack, target.Id()); }
    void Reload() { Write(Input::reload); }
    void CastSuperHit(uint32_t targetId) { Write(Input::castSuperHit, targetId); }
    void FinishOff(const Entity<Field>& enemy) { Write(Input::finishOff, enemy); }
    void MaintainBattleMode() { Write(Input::maintainBattleMode); }
    void ClearStealth() { Write(Input::clearStealth); }
    /// On the spot, or else at home.
    void Reborn(bool isRevive) { Write(Input::reborn, isRevive); }

    // What stands in a field
    void Interact(uint32_t targetId) { Write(Input::interact, targetId); }
    void OpenDoor(const Entity<Field>& door) { Write(Input::interact, door); }
    void Cypher(const Entity<Field>& target, bool isAttemptSuccess) { Write(Input::cypher, target, isAttemptSuccess); }
    void PassCypher(const Entity<Field>& target) { Write(Input::passCypher, target); }
    void Acknowledge(uint32_t targetId) { Write(Input::acknowledge, targetId); }
    void EndDialog(const Entity<DialogInfo>& dialog, const Entity<Field>& target) { EndDialog(dialog.Id(), target.Id()); }
    /// For one that the design data may lack.
    void EndDialog(uint32_t dialogId, uint32_t targetId) { Write(Input::dialogEnd, dialogId, targetId); }
    void Joke() { Write(Input::joke); }
    void Emote(EmotionType type) { Write(Input::emote, type); }
    void ClearActivity() { Write(Input::clearActivity); }

    // Items. These raise for an inventory that no command can name, such as a ghost's or a bench's collection.
    void DragItem(const InventorySlot& from, const InventorySlot& to);
    /// Into the slots from start to end, both included; an end of 0 is the last.
    void MoveItem(const InventorySlot& from, const BagView& to, uint8_t start, uint8_t end);
    /// Only within one inventory.
    void SplitItem(const InventorySlot& from, const InventorySlot& to);
    void DropItem(const InventorySlot& slot);
    void ConsumeItem(const InventorySlot& slot);
    void TakeAll(const Entity<Field>& from, uint8_t start, uint8_t end) { Write(Input::takeAll, from, start, end); }
    void PutAll(const Entity<Field>& to, uint8_t start, uint8_t end) { Write(Input::putAll, to, start, end); }
    void CarTakeAll(const Entity<Field>& car) { Write(Input::carTakeAll, car); }
    void Deposit(const Entity<Field>& atm) { Write(Input::deposit, atm); }

    // Benches
    void Repair(uint32_t benchId, RepairType type) { Write(Input::repair, benchId, type); }
    void Recycle(uint32_t benchId) { Write(Input::recycle, benchId); }
    void Paint(uint32_t benchId) { Write(Input::paint, benchId); }
    /// Only from the player's own inventory.
    void Collect(const InventorySlot& slot, const Entity<Field>& bench);
    void Upgrade(const Entity<Field>& bench) { Write(Input::upgrade, bench); }
    void UpgradeVault(const Entity<Field>& bench) { Write(Input::upgradeVault, bench); }
    void Shower(const Entity<Field>& shower, bool byAd) { Write(Input::shower, shower, byAd); }
    void Charge(const Entity<Field>& charger, bool byAd) { Write(Input::charge, charger, byAd); }

    // Perks
    void Identify(const Entity<Field>& capsule) { Write(Input::identify, capsule); }
    void Learn(const Entity<Field>& capsule) { Write(Input::learn, capsule); }
    void Implant(uint32_t perkId, const Entity<Field>& capsule) { Write(Input::implant, perkId, capsule); }
    void Displant(PerkBodyPart part, uint8_t slotIndex, const Entity<Field>& capsule) { Write(Input::displant, part, slotIndex, capsule); }
    void Plug(uint32_t activePerkId) { Write(Input::plug, activePerkId); }
    void Unplug(uint8_t slotIndex) { Write(Input::unplug, slotIndex); }
    /// At an enemy, or at nobody.
    void Cast(uint8_t slotIndex, const Entity<Field>& target) { Write(Input::cast, slotIndex, target.Id()); }

    // Shops
    void Shop(const Entity<Field>& shop, const Entity<ShopInfo>& item) { Write(Input::shop, shop, item); }
    void Roll(const Entity<Field>& shop, bool byAd) { Write(Input::roll, shop, byAd); }
    void Vend(const Entity<Field>& vending) { Write(Input::vend, vending); }
    void Market(const Entity<Zorva::Market>& item, const Entity<Field>& computer) { Write(Input::market, computer, item); }
    void Kitchen(const Entity<Field>& kitchen, int16_t itemId) { Write(Input::kitchen, kitchen, itemId); }
    void Pharm(const Entity<Field>& pharmacy, uint32_t itemId, bool isX10) {
        Write(Input::pharm, pharmacy, itemId, uint8_t{isX10 ? 10 : 1});
    }
    void BuyBusFood(const Entity<Field>& bus, uint32_t itemId) { Write(Input::buyBusFood, bus, itemId); }
    void VisorShop(const Entity<Field>& shop, uint32_t itemId) { Write(Input::visorShop, shop, itemId); }
    void Dealer(uint32_t dealerId, int32_t itemId) { Write(Input::dealer, dealerId, itemId); }

    // The bank. Each returns the order in which the outcome can be followed, or 0 when the offer is gone.
    uint32_t Buy(const Entity<BankInfo>& offer);
    uint32_t GiftReceive(const Entity<BankInfo>& gift);
    uint32_t AdWatch();
    /// Keeps the session while an advertisement covers the game.
    void Hold() { Write(Input::hold); }

    // Gifts and rewards
    void InboxTake(const Entity<Inbox>& entry) { Write(Input::inboxTake, entry); }
    void InboxConsumeInjector(const Entity<Inbox>& entry) { Write(Input::inboxConsumeInjector, entry); }
    void InboxAck() { Write(Input::inboxAck); }
    void GetQuestReward(uint32_t questId) { Write(Input::getQuestReward, questId); }
    void Participate(const Entity<Leaderboard>& leaderboard) { Write(Input::participate, leaderboard); }
    void TakeLBReward(const Entity<Leaderboard>& leaderboard) { Write(Input::takeLBReward, leaderboard); }
    void TakeDay5Reward() { Write(Input::takeDay5Reward); }
    void ReceiveFennicReward() { Write(Input::receiveFennicReward); }

    // The story
    void TryTrackTask(uint32_t taskId) { Write(Input::tryTrackTask, taskId); }
    void TaskAck(uint32_t taskId) { Write(Input::taskAck, taskId); }
    void PageAck(uint8_t tome, uint8_t page) { Write(Input::pageAck, tome, page); }
    void Timeline(TimelineId id) { Write(Input::timeline, id); }

    // Who the player is
    void CreatePlayer(const Input::CreatePlayer& player) { Write(Input::createPlayer, player); }
    void Look(const Zorva::Look& look) { Write(Input::look, look); }
    void Rename(const std::string& newName) { Write(Input::rename, newName); }

    // What the player has seen
    void SetTutorFlag(TutorType type) { Write(Input::markTutorPopupShowed, type); }
    void SetOfferFlag(OfferPopupType type) { Write(Input::markOfferPopupShowed, type); }
    void InjectorOfferShowed() { Write(Input::injectorOfferShowed); }
    void LBAwaitRewardPopupShowed() { Write(Input::lBAwaitRewardPopupShowed); }
    void AckFennicPopup() { Write(Input::ackFennicPopup); }
    void Rate(RateMoment moment, RateState state) { Write(Input::rate, moment, state); }
    void Funnel(FunnelStep step) { Write(Input::funnel, step); }

private:
    uint32_t NewOrder() { return world.orders.Create().Id(); }
};

}  // namespace Zorva
