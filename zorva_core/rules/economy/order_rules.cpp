#include "zorva_core/rules/economy/order_rules.h"
#include "zorva_core/rules/economy/inbox_rules.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/inbox.h"
#include "zorva_core/spaces/order.h"
#include "zorva_core/world/zorva_script.h"

namespace Zorva {

StackPool OrderExtensions::ApplyBankScript(ZorvaWorld& world, const Entity<BankInfo>& offer, Entity<Order>* order) {
    StackPool pool;
    if (!offer.Has(BankInfo::product)) return pool;
    for (int times = offer.Has(BankInfo::x10) ? 10 : 1; times > 0; --times) world.script.Invoke(offer[BankInfo::product].script, pool);

    for (uint32_t i = 0; i < pool.items.size(); ++i) {
        auto& item = InboxExtensions::Add(world.inbox, pool.items[i]);
        if (order) item.Set(Inbox::order, {order->Id(), i});
    }
    if (pool.creds || pool.coins || pool.tokens)
        UserExtensions::AddMoney(world.me(), {.creds = pool.creds, .coins = pool.coins, .tokens = pool.tokens});
    if (order && pool.coins) {
        auto money = order->Edit(Order::money);
        money->coins.insert(money->coins.end(), pool.coins.Values().begin(), pool.coins.Values().end());
    }
    return pool;
}

}  // namespace Zorva
