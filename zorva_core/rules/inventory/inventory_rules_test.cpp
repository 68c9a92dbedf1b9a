/*
 * Tests how stacks find room, are added, moved and removed, and wear down. A chest in a field and
 * the bags of the player serve as inventories, written and read back as lists of item and count,
 * where {0, 0} is an empty slot. Three items cover the cases: one wears and does not stack, one
 * stacks up to 100, and one is not in the refs.
 */
#include "zorva_core/rules/inventory/inventory_rules.h"
#include "velmora/errors.h"
#include "zorva_core/rules/inventory/durability_rules.h"
#include "zorva_core/rules/inventory/field_item_rules.h"
#include "zorva_core/rules/rules_test.h"

namespace Zorva {
namespace {

using namespace FieldExtensions;
using namespace InventoryExtensions;

constexpr int gun = 1, pills = 2, unknown = 9;

struct InventoryRulesTest : RulesTest {
    Space<Field> field{world.currentTick};
    Entity<Field>& chest = field.Create();

    InventoryRulesTest() {
        refs.items.Ensure(gun).Set(ItemInfo::durable, {150});
        refs.items.Ensure(pills).Set(ItemInfo::stackable, {100});
    }
    // Each call overwrites the same chest, so a Bag from an earlier call shows the new content
    // too.
    Bag Chest(const Content& content) {
        Fill(chest.Edit(Field::inventory), content);
        return chest.Edit(Field::inventory);
    }
};

// The bag has 12 slots of which 10 are active, and guns fill those 10.
TEST_F(InventoryRulesTest, PlayersSlotsBeyondTheActiveOnesFillNoMore) {
    const Bag bag = me.Edit(User::inventory);
    Content content(12);
    for (size_t i = 0; i < 10; ++i) content[i] = {gun, 1};
    Fill(bag, content);
    auto& agent = field.Create();
    // By this link the agent shares the user's inventory, so the active count must hold through
    // either of them.
    agent.Link(Field::inventory, me, User::inventory);

    for (const Bag& same : {bag, Bag(agent, Field::inventory)}) {
        EXPECT_FALSE(FindEmptySlot(world, same));
        EXPECT_FALSE(CanAcceptStackCount(world, same, pills));
        EXPECT_FALSE(CanAcceptStacks(world, same, 1));
        EXPECT_EQ(MoveAllItems(world, Chest({{gun, 1}}), same), 0u);
    }
    // For an item that stacks, this search does not stop at the active slots.
    EXPECT_EQ(FindSlotForStack(world, bag, pills), 10u);
    EXPECT_EQ(FindEmptySlot(world, Chest(Content(12))), 0u);

    // The bonus makes slot 10 active but not slot 11, which leaves room for one stack and not for
    // two.
    me.Set(User::liftBonus, {.value = 1});
    EXPECT_EQ(FindEmptySlot(world, bag), 10u);
    EXPECT_FALSE(IsActive(world, {me, User::inventory, 11}));
    EXPECT_TRUE(CanAcceptStackCount(world, bag, pills));
    EXPECT_FALSE(CanAcceptStacks(world, bag, 2));
}

// For pills the last number is the most that fits: 40 and an empty slot leave 60 + 100 = 160,
// while a stack of 130 is already above the limit and leaves 0. Guns do not stack, so one empty
// slot takes 8 as well as 7.
TEST_F(InventoryRulesTest, RoomIsWhatStacksAndEmptySlotsTake) {
    const struct {
        Content content;
        int item;
        uint32_t most;
    } cases[] = {
        {{{pills, 40}, {gun, 1}}, pills, 60}, {{{pills, 40}, {0, 0}}, pills, 160}, {{{pills, 130}}, pills, 0}, {{{gun, 1}}, gun, 0},
        {{{gun, 1}, {0, 0}}, gun, 7},
    };
    for (const auto& [content, item, most] : cases) {
        const Bag bag = Chest(content);
        EXPECT_TRUE(CanAcceptStackCount(world, bag, uint32_t(item), most));
        EXPECT_EQ(CanAcceptStackCount(world, bag, uint32_t(item), most + 1), most == 7) << "what does not stack fits in whole";
        UncheckedAddStack(world, bag, {.itemId = int16_t(item), .count = most});
        EXPECT_EQ(GetItemCount(bag, uint32_t(item)), most + (content[0].first == item ? content[0].second : 0)) << "nothing is lost";
    }
    UncheckedAddStack(world, Chest(Content(1)), {.itemId = unknown, .count = 1});
    EXPECT_TRUE(IsEmpty(chest[Field::inventory]));
}

TEST_F(InventoryRulesTest, LargeStacksAreAppendedPieceByPiece) {
    const Bag bag = Chest({{pills, 100}, {pills, 30}, {gun, 1}, {0, 0}});
    // 30 + 70 just reaches the limit of 100; 71 would pass it and needs the empty slot.
    EXPECT_EQ(FindSlotForStack(world, bag, pills, 70), 1u);
    EXPECT_EQ(FindSlotForStack(world, bag, pills, 71), 3u);
    EXPECT_FALSE(FindSlotForStack(world, bag, unknown));
    // The first round fills slot 1 from 30 to 100, the second puts the remaining 20 into slot 3.
    InventoryStack rest{.itemId = pills, .count = 90};
    while (!rest.IsEmpty()) rest = AppendUncheckedAndReturnRest(world, bag, FindSlotForStack(world, bag, pills).value(), rest);
    EXPECT_EQ(ContentOf(bag), (Content{{pills, 100}, {pills, 100}, {gun, 1}, {pills, 20}}));
    EXPECT_THROW(AppendUncheckedAndReturnRest(world, bag, 2, {.itemId = gun, .count = 1}), InvalidOperationError);
}

// An end of 0 overrides the begin: {2, 0} still finds the gun in slot 1.
TEST_F(InventoryRulesTest, PartsOfAnInventoryCanBeEmpty) {
    const Bag bag = Chest({{0, 0}, {gun, 1}, {0, 0}, {0, 0}});
    const struct {
        size_t begin, end;
        bool isEmpty;
    } cases[] = {{0, 0, false}, {2, 0, false}, {0, 1, false}, {1, 1, false}, {2, 3, true}, {2, 99, true}};
    for (const auto& [begin, end, isEmpty] : cases) EXPECT_EQ(IsEmpty(bag, begin, end), isEmpty) << begin << " to " << end;
}

// From the end, 3 come out of the last slot and 2 out of the first; from the front it is 4 and 1.
// Asking for 8 when 7 are there empties the chest without an error.
TEST_F(InventoryRulesTest, ItemsAreTakenFromEitherEnd) {
    const Content content = {{pills, 4}, {0, 0}, {pills, 3}};
    RemoveItemCount(Chest(content), pills, 5, SlotRunOrder::LastToFirst);
    EXPECT_EQ(ContentOf(chest[Field::inventory]), (Content{{pills, 2}, {0, 0}, {0, 0}}));
    RemoveItemCount(Chest(content), pills, 5, SlotRunOrder::FirstToLast);
    EXPECT_EQ(ContentOf(chest[Field::inventory]), (Content{{0, 0}, {0, 0}, {pills, 2}}));
    RemoveItemCount(Chest(content), pills, 8, SlotRunOrder::FirstToLast);
    EXPECT_TRUE(IsEmpty(chest[Field::inventory]));
}

// In the second case -1 to 0 means slot 0 alone, which has room for 30 of the 80 pills. In the
// third the source range begins after its end, and in the fourth the target range lies beyond the
// trunk's two slots, so nothing moves.
TEST_F(InventoryRulesTest, AllItemsMoveOntoStacksFirst) {
    const Content source = {{pills, 100}, {unknown, 1}, {pills, 80}};
    const struct {
        SlotRange from, to;
        uint32_t moved;
        Content left, there;
    } cases[] = {
        {{0, 0}, {0, 0}, 130, {{0, 0}, {unknown, 1}, {pills, 50}}, {{pills, 100}, {pills, 100}}},
        {{2, 2}, {-1, 0}, 30, {{pills, 100}, {unknown, 1}, {pills, 50}}, {{pills, 100}, {0, 0}}},
        {{3, 0}, {0, 0}, 0, source, {{pills, 70}, {0, 0}}},
        {{0, 0}, {5, 9}, 0, source, {{pills, 70}, {0, 0}}},
    };
    const Bag trunk = me.Edit(User::carTrunk);
    for (const auto& [from, to, moved, left, there] : cases) {
        Fill(trunk, {{pills, 70}, {0, 0}});
        EXPECT_EQ(MoveAllItems(world, Chest(source), trunk, from, to), moved);
        EXPECT_EQ(ContentOf(chest[Field::inventory]), left);
        EXPECT_EQ(ContentOf(trunk), there);
    }
    EXPECT_EQ(MoveAllItems(world, trunk, trunk), 0u) << "an inventory takes nothing from itself";
}

// Components pile up from step to step: the lock set for the chest is still there when the benches
// are tested, and does not bind them.
TEST_F(InventoryRulesTest, WhatCanBeEmptiedAndFilledAtOnce) {
    const auto test = [&](bool canTake, bool canPut) {
        EXPECT_EQ(IsAvailableForTakeAll(chest), canTake);
        EXPECT_EQ(IsAvailableForPutAll(chest), canPut);
    };
    test(false, false);
    chest.Set(Field::interactable, {Interaction::Chest});
    test(true, false);
    chest.Ensure(Field::chest);
    test(true, true);
    chest.Ensure(Field::locked);
    test(false, false);
    chest.Set(Field::bench, {.type = BenchType::Recycler});
    test(true, false);
    chest.Set(Field::bench, {.type = BenchType::Fridge});
    test(true, true);
    chest.Set(Field::bench, {.type = BenchType::Shower});
    test(false, false);
}

TEST_F(InventoryRulesTest, DeathTakesAQuarterOfTheDurability) {
    SetEquipmentItem(chest, 3, {.itemId = gun, .count = 1, .durability = 40, .isUnidentified = true});
    const Bag equipment = chest.Edit(Field::equipment);
    ASSERT_EQ(equipment.Size(), 4u);
    // A quarter of 150 is 37 in whole numbers, so 40 falls to 3, and the second round stops at 0.
    for (const uint16_t left : {uint16_t{3}, uint16_t{0}}) {
        ApplyDurabilityPenalty(refs, equipment, 3);
        EXPECT_EQ(equipment[3], (InventoryStack{.itemId = gun, .count = 1, .durability = left}));
    }
}

}  // namespace
}  // namespace Zorva
