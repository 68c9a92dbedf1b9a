#include "zorva_core/scripts/game_nodes.h"
#include "zorva_core/scripts/game_syntax.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/chest_info.h"
#include "zorva_core/spaces/color_info.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/task_info.h"
#include "zorva_core/spaces/tome.h"
#include "zorva_core/world/pools.h"
#include "zorva_core/world/test_world.h"

namespace Zorva {
namespace {

using namespace Syntax;

struct GameNodesTest : testing::Test {
    TestLog log;
    ZorvaRefsWorld refs{log};
    TestRandom random;
    Tick now{1};
    Space<User> users{now};
    Space<Tome> tomes{now};
    Space<Task> tasks{now};
    Space<Market> market{now};
    Space<Field> field{now};
    Entity<User>& me = users.Ensure(1);
    Script::Resolver resolver;

    GameNodesTest() {
        AddGameNodes(refs);
        resolver.Register<IQXRandom>(random);
        resolver.Register(me);
        resolver.Register(tomes);
        resolver.Register(tasks);
        resolver.Register(market);
    }
    Script::Result Run(const Node& tree, Script::Ref owner = {}) {
        SkarnWriteStream bytes;
        tree->Write(bytes);
        SkarnReadStream in(bytes.span());
        return refs.scripts.ReadNode(in)->Eval({resolver, owner, {}});
    }
    InventoryStack Roll(ScriptedStack stack, std::deque<int32_t> samples) {
        random.next = std::move(samples);
        StackPool pool;
        Run(ItemPool(std::move(stack)), pool);
        EXPECT_TRUE(random.next.empty());
        return pool.items.at(0);
    }
};

TEST_F(GameNodesTest, StacksDrawArmorThenDamageThenColour) {
    refs.colors.Ensure(7).Edit(ColorInfo::groups)->val = {uint32_t(ColorGroup::Base)};
    refs.colors.Ensure(8).Edit(ColorInfo::groups)->val = {uint32_t(ColorGroup::Rarity2)};
    for (const uint32_t color : {7u, 8u})
        refs.items.Ensure(90 + color).Ensure(ItemInfo::ware).Set(ItemInfo::paint, {PaintType::Weapon, color});
    auto& gun = refs.items.Ensure(5).Ensure(ItemInfo::ware).Ensure(ItemInfo::weapon).Set(ItemInfo::colorGroup, {ColorGroup::Base});
    gun.Set(ItemInfo::armor, {0, 9, 10}).Set(ItemInfo::damage, {100, 190, 200}).Set(ItemInfo::charge, {.capacity = 6});

    const InventoryStack rolled{.itemId = 5, .count = 1, .armor = 1, .color = 7, .charge = 6, .damage = 120};
    EXPECT_EQ(Roll({5}, {1000, 1000, 2000, 2000, 0}), rolled);
    EXPECT_EQ(Roll({-5}, {1000, 1000, 2000, 2000, 0}), rolled) << "the sign of the id does not count";
    EXPECT_EQ(
        Roll({.item = 5, .count = Float(2.9, -1), .durability = Int(4), .armor = Int(3), .damage = Int(70000), .color = Int(107)}, {}),
        (InventoryStack{.itemId = 5, .count = 2, .armor = 3, .color = 7, .charge = 6, .damage = 70000 - 65536}));
    EXPECT_EQ(Roll({.item = 5, .armor = Int(0), .damage = Int(0), .color = Int(3)}, {0}).color, 8) << "a colour of the group Rarity2";

    refs.items.Ensure(6).Set(ItemInfo::perk, {1, 1}).Set(ItemInfo::durable, {30});
    EXPECT_EQ(Roll({.item = 6, .color = Invoke("never asked")}, {}),
              (InventoryStack{.itemId = 6, .count = 1, .durability = 30, .isUnidentified = true}));
    EXPECT_THROW(Run(ItemPool({77})), KeyNotFoundError);
}

TEST_F(GameNodesTest, LootFillsStacksThenSlotsThenGrows) {
    refs.items.Ensure(5).Set(ItemInfo::stackable, {10});
    refs.items.Ensure(6);
    auto& chest = field.Create();
    EXPECT_FALSE(Script::IsTrue(Run(InventoryAdd({5}), chest))) << "it has no inventory";
    Bag bag = chest.Edit(Field::inventory);
    bag.SetSize(2);
    for (const int32_t count : {7, 8}) EXPECT_TRUE(Script::IsTrue(Run(InventoryAdd({.item = 5, .count = Int(count)}), chest)));
    Run(InventoryAdd({6}), chest);
    ASSERT_EQ(bag.Size(), 7u);
    const std::pair<int, uint32_t> expected[] = {{5, 10}, {5, 5}, {6, 1}, {0, 0}};
    for (size_t i = 0; i < 4; ++i) EXPECT_EQ(std::pair(int(bag[i].itemId), bag[i].count), expected[i]) << i;
}

TEST_F(GameNodesTest, PoolsTakeWhatIsMeantForThem) {
    refs.chests.Ensure(1).Set(ChestInfo::kind, {ChestType::BigDumpster});
    refs.chests.Ensure(2);
    StackPool money;
    Run(MoneyPool(Float(2.99, -2), Int(0), Int(-1)), money);
    EXPECT_EQ(money.coins.Values(), std::vector<uint32_t>{2});
    EXPECT_EQ(money.creds + money.tokens, 0u);
    EXPECT_TRUE(Script::IsTrue(Run(MoneyPool(Int(1), Void(), Void()), me)));

    ZonePool zone;
    Run(Serial({MobPool(4), ChestPool(1), MobPool(3), ChestPool(2), ChestPool(99), ChestPool(1)}), zone);
    EXPECT_EQ(zone.mobs, (std::vector<uint32_t>{4, 3}));
    ASSERT_EQ(zone.chests.size(), 2u);
    EXPECT_EQ(zone.GetChestList(ChestType::BigDumpster), (std::vector<uint32_t>{1, 1}));
    EXPECT_EQ(zone.GetChestList(ChestType::Default), std::vector<uint32_t>{2});
}

TEST_F(GameNodesTest, QuestionsAboutThePlayer) {
    const auto isUsed = [&](uint32_t item) { return Script::IsTrue(Run(IsItemUsed(item))); };
    refs.items.Ensure(1).Set(ItemInfo::pass, {2, PassCategory::Armor});
    refs.items.Ensure(2).Set(ItemInfo::page, {3, 2});
    refs.items.Ensure(3).Ensure(ItemInfo::voucher);
    for (const uint32_t item : {1u, 2u, 3u, 99u}) EXPECT_FALSE(isUsed(item)) << item;
    me.Set(User::armorPass, {0b10});
    me.Edit(User::usedItems)->ids = {3};
    tomes.Ensure(3).Edit(Tome::content)->pages = {0, 1};
    for (const uint32_t item : {1u, 2u, 3u}) EXPECT_TRUE(isUsed(item)) << item;

    tasks.Ensure(4).Ensure(Task::active);
    EXPECT_FALSE(Script::IsTrue(Run(IsTaskActive(4)))) << "the design data has no such task";
    refs.tasks.Ensure(4);
    EXPECT_TRUE(Script::IsTrue(Run(IsTaskActive(4))));

    EXPECT_FALSE(Script::IsTrue(Run(Invoke("market.vault"))));
    refs.benches.Ensure(9).Set(BenchInfo::ident, {"home_vault_1"});
    EXPECT_TRUE(Script::IsTrue(Run(Invoke("market.vault"))));
    EXPECT_EQ(market[9][Market::completed].amount, 1u);
    me.Set(User::growth, {.level = 12});
    EXPECT_EQ(Run(Invoke("deposit.big")), Fixed(1800));
}

using ZorvaScriptTest = TestWorld;

TEST_F(ZorvaScriptTest, DrawsFromTheWorldsStreamAndLogsWhatIsMissing) {
    refs.scripts.Load(WriteFile({{"dice", Range(Int(1), Int(6))}}));
    world.random.SetSeed(int32_t(RandomId::Script), 1);
    EXPECT_EQ(world.script.Invoke("dice"), Fixed(270369 % 6 + 1));
    EXPECT_EQ(world.random.GetSeed(int32_t(RandomId::Script)), 270369u);
    world.script.Invoke("quest.premium");
    EXPECT_EQ(world.me()[User::questPremium].flags, 1);
    EXPECT_FALSE(Script::IsTrue(world.script.Invoke("nothing")));
    EXPECT_EQ(log.all, std::vector<std::string>{"failed to locate script 'nothing'"});
}

}  // namespace
}  // namespace Zorva
