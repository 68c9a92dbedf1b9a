#include "zorva_core/world/refs_world.h"
#include <gtest/gtest.h>
#include "velmora/test_ports.h"
#include "zorva_core/spaces/bank_info.h"
#include "zorva_core/spaces/color_info.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/shop_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/inventory_stack_extensions.h"
#include "zorva_core/world/world.h"

namespace Zorva {
namespace {

using Bytes = std::vector<uint8_t>;

struct RefsWorldTest : testing::Test {
    TestLog log;
    ZorvaRefsWorld refs{log};
};

TEST_F(RefsWorldTest, StartsWithTheHomeFieldAndTheGlobalRecord) {
    EXPECT_EQ(&refs.fields.FindByName("home"), &refs.fields[1]);
    EXPECT_EQ(refs.fields[1][FieldInfo::home].tier, 1u);
    EXPECT_EQ(refs.fields[1][FieldInfo::size].w, 20u);
    EXPECT_EQ(refs.glob.Id(), 1u);
    EXPECT_EQ(refs.GetSpace(56), &refs.recipes);
    EXPECT_EQ(refs.GetSpace(49), nullptr);
    EXPECT_EQ(ZorvaWorld(refs, log).GetSpace(34), nullptr) << "what the server writes into a world never changes the design";
}

TEST_F(RefsWorldTest, LaterFilesPatchRecordsAndReplaceNestedTables) {
    refs.Load(Bytes{34, 5, 1, 1, 'a', 3, 20, 0, 7, 3, 9, 0, 0, 0});                     // items 5 "a" and 7
    refs.Load(Bytes{34, 5, 3, 30, 0, 6, 1, 1, 'a', 0, 0x79, 0, 34, 6, 0x7D, 0, 0, 0});  // patches 5, adds 6, removes 7
    EXPECT_EQ(refs.items[5][ItemInfo::stackable].limit, 30u);
    EXPECT_EQ(refs.items[5][ItemInfo::ident].name, "a");
    EXPECT_FALSE(refs.items[7]);
    EXPECT_EQ(refs.items.FindByName("a").Id(), 5u);
    EXPECT_FALSE(refs.items.FindByName("b"));

    refs.Load(Bytes{33, 3, 4, 1, 9, 0, 2, 9, 0, 0, 0, 0, 0});
    EXPECT_TRUE(refs.fields[3][FieldInfo::spawnInfoSubspace][1].Has(SpawnInfo::entrance));
    refs.Load(Bytes{33, 3, 4, 2, 10, 0, 0, 0, 0, 0});
    EXPECT_FALSE(refs.fields[3][FieldInfo::spawnInfoSubspace][1]);
    EXPECT_FALSE(refs.fields[3][FieldInfo::spawnInfoSubspace][2].Has(SpawnInfo::entrance));
}

TEST_F(RefsWorldTest, UnknownTablesEndAFileAndRetiredKindsAreAnError) {
    refs.Load(Bytes{34, 5, 0, 0, 0xE3, 0, 34, 6, 0, 0, 0});
    EXPECT_TRUE(refs.items[5]);
    EXPECT_FALSE(refs.items[6]);
    EXPECT_EQ(log.all.size(), 1u);
    try {
        refs.Load(Bytes{42, 4, 2, 0, 5, 21, 0, 0, 0});
        FAIL();
    } catch (const KeyNotFoundError& error) {
        EXPECT_STREQ(error.what(), "Component with index 21 not found in Zorva.Core.Spaces.Gen.BankInfoSpace");
    }
    EXPECT_TRUE(refs.bank[4].Has(BankInfo::folder)) << "what stood before the error stays";
    EXPECT_THROW(refs.Load(Bytes{34, 5}), OutOfRangeError);
}

TEST_F(RefsWorldTest, InitNeedsFistsAndAPlayer) {
    EXPECT_THROW(refs.Init(), InvalidOperationError);
    refs.items.Ensure(1000).Set(ItemInfo::damage, {1, 2, 3});
    EXPECT_THROW(refs.Init(), InvalidOperationError);
    refs.mobs.Ensure(1).Set(MobInfo::stats, {.speed = 3, .health = 100});
    auto& points = refs.fields[1].Edit(FieldInfo::spawnInfoSubspace);
    points.Ensure(1).Set(SpawnInfo::zone, {9});
    points.Ensure(2).Set(SpawnInfo::zone, {10});
    refs.Init();
    EXPECT_EQ(refs.fistsStack, (InventoryStack{.itemId = 1000, .count = 1, .damage = 2}));
    EXPECT_TRUE(points[1]);
    EXPECT_FALSE(points[2]);
    EXPECT_EQ(log.all.size(), 1u);
}

TEST_F(RefsWorldTest, ColoursComeFromThePaintsOfTheirGroup) {
    refs.colors.Ensure(3).Edit(ColorInfo::groups)->val = {uint32_t(ColorGroup::Base), uint32_t(ColorGroup::Base)};
    refs.colors.Ensure(4).Edit(ColorInfo::groups)->val = {uint32_t(ColorGroup::Base), uint32_t(ColorGroup::Punk)};
    for (const uint32_t color : {3u, 4u, 5u})
        refs.items.Ensure(100 + color).Ensure(ItemInfo::ware).Set(ItemInfo::paint, {PaintType::Weapon, color});
    auto& gun = refs.items.Ensure(1).Ensure(ItemInfo::ware).Ensure(ItemInfo::weapon).Set(ItemInfo::colorGroup, {ColorGroup::Base});
    TestRandom random{1, 2};
    EXPECT_EQ(refs.paintRoller.RollColor(random, gun), 3);
    EXPECT_EQ(refs.paintRoller.RollColor(random, gun), 4);
    EXPECT_EQ(refs.paintRoller.RollColor(random, gun, ColorGroup::Swat), 0) << "and nothing is drawn";
    EXPECT_FALSE(refs.paintRoller.IsGroupSingle(ColorGroup::Base));
    EXPECT_TRUE(refs.paintRoller.IsGroupSingle(ColorGroup::Punk));
}

TEST_F(RefsWorldTest, NewStacksDrawArmorThenDamageThenColour) {
    refs.colors.Ensure(7).Edit(ColorInfo::groups)->val = {uint32_t(ColorGroup::Punk)};
    refs.items.Ensure(2).Ensure(ItemInfo::ware).Set(ItemInfo::paint, {PaintType::Weapon, 7});
    auto& item = refs.items.Ensure(1).Ensure(ItemInfo::ware).Ensure(ItemInfo::weapon);
    item.Set(ItemInfo::armor, {10, 20, 30}).Set(ItemInfo::damage, {100, 200, 300}).Set(ItemInfo::durable, {50});
    auto& offer =
        refs.shops.Ensure(1).Set(ShopInfo::item, {1, 3}).Set(ShopInfo::colorGroup, {ColorGroup::Punk}).Set(ShopInfo::damage, {7, 7, 7});
    TestRandom random{4500, 9000, 9999, 1049}, colors;
    const InventoryStack own = InventoryStackExtensions::RollStack(item, refs.paintRoller, random);
    EXPECT_EQ(own, (InventoryStack{.itemId = 1, .count = 1, .armor = 15, .damage = 300, .durability = 50}));
    random.next = {0, 0, 0, 0};
    colors.next = {5};
    const InventoryStack bought = InventoryStackExtensions::RollStack(item, offer, refs.paintRoller, random, colors);
    EXPECT_EQ(bought, (InventoryStack{.itemId = 1, .count = 3, .armor = 10, .color = 7, .damage = 7, .durability = 50}));

    using InventoryStackExtensions::ToInventoryStack;
    EXPECT_EQ(ToInventoryStack({.itemId = 1, .count = 2}, refs.items), (InventoryStack{.itemId = 1, .count = 2, .durability = 50}));
    EXPECT_EQ(ToInventoryStack({.itemId = 1, .count = 2, .durability = 9}, refs.items).durability, 9);
    EXPECT_EQ(ToInventoryStack({.itemId = -1, .count = 2}, refs.items), InventoryStack());
}

}  // namespace
}  // namespace Zorva
