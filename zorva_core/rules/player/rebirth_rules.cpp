#include "zorva_core/rules/player/rebirth_rules.h"
#include <algorithm>
#include <ranges>
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/player/growth_rules.h"
#include "zorva_core/rules/player/limited_rules.h"
#include "zorva_core/rules/player/money_rules.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/pools.h"
#include "zorva_core/world/refs_world.h"
#include "zorva_core/world/tracker.h"

namespace Zorva::UserExtensions {
namespace {

constexpr uint32_t invincibleTicks = 50, invisibleTicks = 10;

void Revive(ZorvaWorld& world) {
    auto& me = world.me();
    const uint32_t pinId = world.MyPin().Id();
    uint32_t price = 0;
    if (IsFreeRebornAvailable(me)) {
        me.Ensure(User::freeRebornUsed);
    } else {
        const auto* revivePrice = world.refs.pins[pinId].Get(PinInfo::revivePrice);
        if (!revivePrice || !CanPay(me, {.coins = revivePrice->coins})) return;
        price = revivePrice->coins;
    }
    auto& agent = world.MyAgent();
    const uint32_t health = me[User::health].max;
    agent.Remove(Field::corpse).Set(Field::health, {int32_t(health), health});
    me.Set(User::toxicity, {0, 100});
    agent.Set(Field::invincible, {world.currentTick + invincibleTicks}).Set(Field::invisible, {world.currentTick + invisibleTicks});
    AgentExtensions::SetActivity(agent, ActivityType::Move);
    Settle(world, {.group = "user", .action = "revive", .value = Fixed(pinId), .coins = int32_t(price)});
}

/// The mark to be healed is for a rule that comes later in the tick.
void RebornAtHome(ZorvaWorld& world) {
    auto& me = world.me();
    me.Ensure(User::death).Ensure(User::heal).Remove(User::cutScene, User::dialog);
    MapExtensions::SwitchLocationHome(world);

    me.Remove(User::foodBonus, User::liftBonus);
    FieldExtensions::SetClamped(*me.Edit(User::toxicity), 0);
    FieldExtensions::SetClamped(*me.Edit(User::charge), 0);
    FieldExtensions::SetClamped(*me.Edit(User::health), 1);
    if (me[User::satiety].val > 99) FieldExtensions::SetClamped(*me.Edit(User::satiety), 99);
    if (const uint32_t penalty = GetXpPenalty(world)) me.Edit(User::growth)->xp -= penalty;
    InventoryExtensions::Clear(Bag(me, User::inventory));
    InventoryExtensions::Clear(Bag(me, User::equipment));
}

/// One for each range of tasks.
void TryRollVoucherFor(ZorvaWorld& world, uint32_t from, uint32_t to, std::string_view script) {
    const auto taskOf = [&](uint32_t id) -> Entity<Task>& { return world.tasks[id]; };
    const auto tasks = std::views::iota(from, to + 1) | std::views::transform(taskOf);
    const auto active = std::ranges::find_if(tasks, [](const auto& task) { return task.Has(Task::active); });
    const auto isVouchered = [](const auto& task) { return task.Has(Task::voucherReceived); };
    if (active == tasks.end() || std::ranges::any_of(tasks, isVouchered)) return;

    const auto& voucher = RollVoucher(world, script);
    if (!voucher) return;
    auto& task = *active;
    Report(world, {.group = "task", .action = "voucher", .item = int32_t(voucher.Id()), .target = int32_t(task.Id())});
    task.Ensure(Task::voucherReceived);
}

}  // namespace

void Reborn(ZorvaWorld& world, const Input::Reborn& command) {
    if (!world.MyAgent().Has(Field::corpse)) return;
    if (command.isRevive)
        Revive(world);
    else
        RebornAtHome(world);
}

void GetReady(ZorvaWorld& world) {
    auto& me = world.me();
    auto& agent = world.MyAgent();
    if (!agent.Has(Field::presence) || agent[Field::presence].status != PlayerStatus::Joining) return;
    agent.Set(Field::presence, {PlayerStatus::Active});
    if (!me.Has(User::death)) return;
    me.Remove(User::death);
    AgentExtensions::SetActivity(agent, ActivityType::Wakeup);
    if (me.Has(User::voucher)) return;
    TryRollVoucherFor(world, 11, 15, "bank_task_11_15_voucher");
    TryRollVoucherFor(world, 17, 20, "bank_task_17_20_voucher");
}

}  // namespace Zorva::UserExtensions
