#include "zorva_core/rules/economy/daily_gift.h"
#include <algorithm>
#include "velmora/random/random_extensions.h"
#include "zorva_core/rules/economy/inbox_rules.h"
#include "zorva_core/rules/economy/vending_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/glob_info.h"
#include "zorva_core/spaces/inbox.h"
#include "zorva_core/spaces/order.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/tracker.h"

namespace Zorva::BankExtensions {
namespace {

/// How likely what lies in a slot is picked; 0 when there is nothing.
uint32_t WeightOf(const Inventory& gifts, size_t slot) {
    constexpr uint32_t weights[] = {6, 5, 4, 3, 6, 4, 2, 4, 3, 3, 6, 4, 2, 5, 3, 2, 1, 1, 1, 1, 1, 1, 1, 1, 1};
    return gifts[slot].IsEmpty() || slot >= std::size(weights) ? 0 : weights[slot];
}

}  // namespace

bool IsGiftDue(const Entity<BankInfo>& gift, const ZorvaWorld& world) {
    const auto* counter = world.bank[gift.Id()].Get(Bank::dailyGiftCounter);
    return counter && counter->nextGiftTick <= world.currentTick;
}

bool CanReceiveGift(const Entity<BankInfo>& gift, const ZorvaWorld& world) {
    const Inventory& gifts = world.bank[gift.Id()][Bank::dailyGift];
    for (size_t slot = 0; slot < gifts.Size(); ++slot)
        if (WeightOf(gifts, slot)) return gift.Has(BankInfo::dailyGift) && IsGiftDue(gift, world);
    return false;
}

void ReceiveGift(ZorvaWorld& world, const Input::GiftReceive& command) {
    const auto& info = world.refs.bank[command.bankPos];
    if (!CanReceiveGift(info, world)) return;
    auto& order = world.orders.Ensure(command.orderId).Ensure(Order::temp).Ensure(Order::completed);
    auto& position = world.bank[info.Id()];
    const Bag gifts = position.Edit(Bank::dailyGift);
    const auto& slots = static_cast<const Inventory&>(gifts).slots;
    const auto& picked = QXRandomExtensions::Element(world.random[RandomId::Daily], slots, [&](const Inventory::Slot& slot) {
        return Fixed(WeightOf(gifts, size_t(&slot - slots.data())));
    });
    const auto slot = uint32_t(&picked - slots.data());
    const InventoryStack gift = picked.stack;
    gifts.Clear(slot);

    order.Set(Order::product, {info.Id()}).Set(Order::gift, {slot});
    InboxExtensions::Add(world.inbox, gift).Set(Inbox::order, {order.Id(), 0});
    Report(world, {.group = "bank", .action = "gift", .item = gift.itemId});

    auto counter = position.Edit(Bank::dailyGiftCounter);
    counter->nextGiftTick = world.currentTick + world.refs.glob[GlobInfo::daylyGift].timeout;
    if (InventoryExtensions::IsEmpty(gifts)) counter->nextRollTick = counter->nextGiftTick;
}

void RollDailyGifts(ZorvaWorld& world) {
    if (!world.me().Has(User::created)) return;
    const Tick now = world.currentTick;
    for (const auto& [info, isGift] : world.refs.bank.With(BankInfo::dailyGift)) {
        auto& position = world.bank.Ensure(info.Id());
        if (!position.Has(Bank::dailyGift, Bank::dailyGiftCounter))
            position.Ensure(Bank::dailyGift).Set(Bank::dailyGiftCounter, {.nextGiftTick = now, .nextRollTick = now});
        if (position[Bank::dailyGiftCounter].nextRollTick > now) continue;
        VendingExtensions::RollVending(world, position.Edit(Bank::dailyGift), VendingExtensions::BankVendingTier);
        position.Edit(Bank::dailyGiftCounter)->nextRollTick = now + world.refs.glob[GlobInfo::daylyGift].rollTimeout;
    }
}

}  // namespace Zorva::BankExtensions
