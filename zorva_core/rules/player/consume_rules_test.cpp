#include "zorva_core/rules/player/consume_rules.h"
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/rules/player/pass_rules.h"
#include "zorva_core/spaces/bank.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/tome.h"

namespace Zorva {
namespace {

using namespace UserExtensions;

/// Each reason hides those that stand below it.
TEST_F(FieldTest, TheFirstReasonNotToConsumeCounts) {
    using enum CanConsumeResult;
    auto& item = refs.items.Ensure(5);
    const InventorySlot slot(me, User::inventory, 0);
    EXPECT_EQ(CanConsume(world, slot), NotOk);
    me.Edit(User::inventory).Set(0, {.itemId = 5, .count = 1});
    EXPECT_EQ(CanConsume(world, slot), NotOk);
    item.Ensure(ItemInfo::consumable).Ensure(ItemInfo::singleUse).Ensure(ItemInfo::cooledDown).Set(ItemInfo::voucher, {100, {3, 4}, {20}});
    item.Set(ItemInfo::liftBonus, {5}).Set(ItemInfo::pass, {2, PassCategory::Drugs}).Set(ItemInfo::page, {1, 2});
    item.Set(ItemInfo::treatment, {.toxicity = -10, .steps = 3}).Set(ItemInfo::immediate, {.satiety = 1, .toxicity = 61});
    me.Set(User::satiety, {100, 150});

    const std::pair<CanConsumeResult, std::function<void()>> reasons[] = {
        {Ok, [] {}},
        {SatietyAtMax, [&] { me.Edit(User::satiety)->val = 100; }},
        {ToxicityAtMax,
         [&] {
             me.Set(User::toxicity, {50, 100});
         }},
        {AlreadyHasDetox,
         [&] { field.Add(Field::treatment, {.prop = PropId::Toxicity, .amount = -5, .steps = 1}).Set(Field::reference, {agent.Id()}); }},
        {AlreadyHasPage,
         [&] {
             world.tomes.Ensure(1).Set(Tome::content, {{0, 1}});
         }},
        {AlreadyHasPass, [&] { TryUsePass(me, item[ItemInfo::pass]); }},
        {AlreadyHasLiftBonus, [&] { me.Set(User::liftBonus, {.value = 5}); }},
        {AlreadyHasVoucher,
         [&] {
             refs.bank.Ensure(3);
             SetVoucher(world, item, 8);
         }},
        {CooledDown, [&] { me.Ensure(User::consumeBlock); }},
        {AlreadyUsed, [&] { me.Set(User::usedItems, {{5}}); }},
    };
    me.Edit(User::satiety)->val = 99;
    me.Set(User::toxicity, {49, 100});
    for (const auto& [reason, happen] : reasons) {
        happen();
        EXPECT_EQ(CanConsume(world, slot), reason) << int(reason);
    }
    EXPECT_EQ(me[User::voucher], (User::Voucher{5, world.currentTick + 100u, 8}));
    EXPECT_EQ(world.bank[3][Bank::voucher].sale, 20);
    EXPECT_FALSE(world.bank[4]);

    me.Edit(User::inventory).SetSize(20);
    me.Remove(User::liftBonus).Edit(User::inventory).Set(12, {.itemId = 5, .count = 1});
    EXPECT_EQ(CanConsume(world, InventorySlot(me, User::inventory, 12)), NotOk);
}

}  // namespace
}  // namespace Zorva
