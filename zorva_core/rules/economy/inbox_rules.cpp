#include "zorva_core/rules/economy/inbox_rules.h"
#include <algorithm>
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/inbox.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/tracker.h"

namespace Zorva {
namespace {

/// What is left waits on; a gift without items is gone.
void Leave(Entity<Inbox>& gift, const InventoryStack& rest) {
    if (rest.IsEmpty())
        gift.Destroy();
    else
        gift.Set(Inbox::item, rest);
}

}  // namespace

Entity<Inbox>& InboxExtensions::Add(Space<Inbox>& inbox, const InventoryStack& stack) {
    return inbox.Add(Inbox::item, stack).Set(Inbox::created, {inbox.Now()}).Ensure(Inbox::unacked).Ensure(Inbox::disposable);
}

bool InboxExtensions::IsExpired(const Entity<Inbox>& gift, Tick now) {
    return gift.Has(Inbox::disposable) && now - gift[Inbox::created].tick >= int64_t{InboxEntityLifetimeInTicks};
}

uint32_t InboxExtensions::GetNewInboxItemsCount(const Space<Inbox>& inbox) {
    uint32_t count = 0;
    for (const auto& [gift, isNew] : inbox.With(Inbox::unacked)) count += !IsExpired(gift, inbox.Now());
    return count;
}

void InboxExtensions::Acknowledge(ZorvaWorld& world) {
    for (auto [gift, isNew] : world.inbox.With(Inbox::unacked)) gift.Remove(Inbox::unacked);
}

void InboxExtensions::Take(ZorvaWorld& world, const Input::InboxTake& command) {
    auto& gift = world.inbox[command.target];
    const auto& item = world.refs.ItemOf(gift[Inbox::item]);
    if (!item) return;
    const uint32_t limit = item.Has(ItemInfo::stackable) ? item[ItemInfo::stackable].limit : 1;
    InventoryStack rest = gift[Inbox::item];
    uint32_t left = std::min(limit, rest.count);  // of what is taken now

    const Bag bag(world.me(), User::inventory);
    const size_t end = InventoryExtensions::GetActiveCount(world, bag);
    const auto put = [&](size_t slot) {
        const uint32_t there = bag[slot].IsEmpty() ? 0 : bag[slot].count, added = std::min(left, limit - there);
        bag.Set(slot, rest.WithCount(there + added));
        rest = rest.DecCountUnchecked(added);
        left -= added;
    };
    for (size_t i = 0; i < end && left > 0; ++i)
        if (!bag[i].IsEmpty() && bag[i].itemId == rest.itemId && bag[i].count < limit) put(i);
    for (size_t i = 0; i < end && left > 0; ++i)
        if (bag[i].IsEmpty()) put(i);
    Leave(gift, rest);
}

bool InboxExtensions::CanConsumeInjector(const ZorvaWorld& world, const Entity<Inbox>& gift) {
    const auto& item = world.refs.ItemOf(gift[Inbox::item]);
    return item.Has(ItemInfo::liftBonus) && !world.me().Has(User::liftBonus) &&
           !InventoryExtensions::CanAcceptStackCount(world, {world.MyAgent(), Field::inventory}, item.Id());
}

void InboxExtensions::ConsumeInjector(ZorvaWorld& world, const Input::InboxConsumeInjector& command) {
    auto& gift = world.inbox[command.target];
    if (!CanConsumeInjector(world, gift)) return;
    const auto& item = world.refs.ItemOf(gift[Inbox::item]);
    const auto& bonus = item[ItemInfo::liftBonus];
    world.me().Set(User::liftBonus, {bonus.value, world.currentTick + bonus.duration, item.Id()});
    Leave(gift, gift[Inbox::item].DecCountUnchecked(1));
    Report(world, {.group = "inbox", .action = "consume", .item = int32_t(item.Id())});
}

}  // namespace Zorva
