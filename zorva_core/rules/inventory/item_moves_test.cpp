/*
 * Checks how things move between bag, worn things, trunk and a nearby chest, with three made-up
 * items of which only the pills stack. The tests fill inventories from short lists of item and
 * count, send a command and look at what lies there afterwards. The fixture's own Drag and Move
 * turn slots into the packed mode and target that the commands want. Inventories live on between
 * the steps of a test, so the tables refill them, and some later steps build on what the last case
 * left.
 */
#include "zorva_core/rules/inventory/item_moves.h"
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/rules/inventory/drag_utils.h"
#include "zorva_core/spaces/task.h"

namespace Zorva {
namespace {

using namespace ItemMoves;

constexpr int gun = 1, pills = 2, jacket = 3;

struct ItemMovesTest : FieldTest {
    Bag bag = me.Edit(User::inventory), worn = me.Edit(User::equipment), trunk = me.Edit(User::carTrunk);
    Entity<Field>& chest = field.Create().Set(Field::placement, {11, 10, 0}).Ensure(Field::chest);
    Bag inside = chest.Edit(Field::inventory);

    ItemMovesTest() {
        refs.items.Ensure(gun).Ensure(ItemInfo::weapon);
        // A slot takes 100 pills at most, which the tables below reckon with; the gun gets no such
        // limit and does not stack.
        refs.items.Ensure(pills).Set(ItemInfo::stackable, {100}).Ensure(ItemInfo::canPutInQuickSlot);
        refs.items.Ensure(jacket).Set(ItemInfo::dress, {.part = EquipSlotIndex::Jacket});
    }
    void Drag(const InventorySlot& from, const InventorySlot& to) {
        const uint8_t mode = DragUtils::PackDragMode(from.Container(), to.Container());
        ItemMoves::Drag(world, {mode, DragUtils::GetMoveTarget(from.Container(), to.Container()), from.Index(), to.Index()});
    }
    void Move(const InventorySlot& from, const Bag& to, uint8_t start = 0, uint8_t end = 0) {
        const uint8_t mode = DragUtils::PackDragMode(from.Container(), to);
        ItemMoves::Move(world, {mode, DragUtils::GetMoveTarget(from.Container(), to), from.Index(), start, end});
    }
};

TEST_F(ItemMovesTest, StacksMergeOrChangePlaces) {
    // The target fills up to 100 and the rest stays behind: 30 onto 90 moves 10 and leaves 20. Of
    // 130 pills 100 move; a gun in the way then needs a free third slot, because the other 30
    // still occupy the source.
    const struct {
        Content before;
        uint32_t from, to;
        Content after;
    } cases[] = {
        {{{pills, 30}, {pills, 90}}, 0, 1, {{pills, 20}, {pills, 100}}},
        {{{pills, 30}, {pills, 100}}, 0, 1, {{pills, 30}, {pills, 100}}},
        {{{pills, 30}, {gun, 1}}, 0, 1, {{gun, 1}, {pills, 30}}},
        {{{gun, 1}, {gun, 2}}, 0, 1, {{gun, 2}, {gun, 1}}},
        {{{pills, 30}}, 0, 0, {{pills, 30}}},
        {{{pills, 130}, {0, 0}}, 0, 1, {{pills, 30}, {pills, 100}}},
        {{{pills, 130}, {gun, 1}, {0, 0}}, 0, 1, {{pills, 30}, {pills, 100}, {gun, 1}}},
        {{{pills, 130}, {gun, 1}}, 0, 1, {{pills, 130}, {gun, 1}}},
    };
    for (const auto& [before, from, to, after] : cases) {
        Fill(bag, before);
        Drag({bag, from}, {bag, to});
        EXPECT_EQ(ContentOf(bag), after) << "case " << &before - &cases[0].before;
    }
    Fill(bag, {{pills, 30}});
    // The agent's inventory is the user's bag, so this names slot 0 twice under different codes;
    // merging a stack with itself must not double or lose it.
    constexpr auto sameBagTwice = uint8_t(int(InventoryCode::TargetInventory) << 3 | int(InventoryCode::UserInventory));
    ItemMoves::Drag(world, {sameBagTwice, agent.Id(), 0, 0});
    EXPECT_EQ(ContentOf(bag), (Content{{pills, 30}}));
}

TEST_F(ItemMovesTest, EverythingIsWornInItsPlace) {
    const std::pair<int, std::vector<uint32_t>> places[] = {
        {gun, {0, 1}}, {pills, {1}}, {jacket, {4}}};  // the second quick slot comes later
    for (const auto& [item, slots] : places)
        for (uint32_t slot = 0; slot < 8; ++slot) {
            Fill(bag, {{item, 1}});
            // Emptied first, so that a refused drag leaves 0 and not the item of an earlier round.
            worn.Clear(slot);
            Drag({bag, 0}, {worn, slot});
            EXPECT_EQ(worn[slot].itemId, std::ranges::count(slots, slot) ? item : 0) << item << " in slot " << slot;
        }
    Fill(bag, {{jacket, 1}});
    Drag({worn, 0}, {bag, 0});
    EXPECT_EQ(bag[0].itemId, jacket) << "a jacket is no weapon, so the gun stays in the hand";
}

TEST_F(ItemMovesTest, AStackFindsItsWayIntoAnotherInventory) {
    // Stacks of the same item are topped up before free slots are filled in order: of 130 pills 10
    // join the 90, 100 go to slot 0 and 20 to slot 3. A start of 9 or an end of 200 is cut to the
    // last slot, and an end of 0 means up to the last.
    const struct {
        Bag to;
        Content before;
        uint8_t start, end;
        Content after;
        uint32_t left;
    } cases[] = {
        {inside, {{0, 0}, {pills, 90}, {gun, 1}, {0, 0}}, 0, 0, {{pills, 100}, {pills, 100}, {gun, 1}, {pills, 20}}, 0},
        {inside, {{0, 0}, {pills, 90}, {0, 0}}, 1, 1, {{0, 0}, {pills, 100}, {0, 0}}, 120},
        {inside, {{0, 0}, {0, 0}}, 9, 0, {{0, 0}, {pills, 100}}, 30},
        {inside, {{0, 0}, {0, 0}}, 1, 200, {{0, 0}, {pills, 100}}, 30},
        {trunk, {}, 0, 0, {}, 130},
        {worn, Content(8), 0, 0, Content(8), 130},
    };
    for (const auto& [to, before, start, end, after, left] : cases) {
        Fill(bag, {{pills, 130}});
        Fill(to, before);
        Move({bag, 0}, to, start, end);
        EXPECT_EQ(ContentOf(to), after) << "case " << &to - &cases[0].to;
        EXPECT_EQ(ContentOf(bag), (Content{{left ? pills : 0, left}}));
    }
    // The source slot does not count as room: 30 pills give 10 to the 90 and 20 to the free slot,
    // while a lone stack stays put.
    for (const Bag& same : {bag, Bag(agent, Field::inventory)}) {
        Fill(bag, {{pills, 30}, {pills, 90}, {0, 0}});
        Move({bag, 0}, same);
        EXPECT_EQ(ContentOf(bag), (Content{{0, 0}, {pills, 100}, {pills, 20}}));
        Fill(bag, {{pills, 30}});
        Move({bag, 0}, same);
        EXPECT_EQ(ContentOf(bag), (Content{{pills, 30}}));
    }
}

TEST_F(ItemMovesTest, StacksAreSharedOutAndThrownAway) {
    // The source keeps the odd piece, so 7 become 4 and 3; unequal stacks are levelled, 7 and 3 to
    // 5 and 5. Two stacks of 4000000000 add up to more than 32 bits hold, and must stay as they
    // are.
    const struct {
        Content before, after;
    } cases[] = {
        {{{pills, 7}, {0, 0}}, {{pills, 4}, {pills, 3}}},
        {{{pills, 7}, {pills, 3}}, {{pills, 5}, {pills, 5}}},
        {{{pills, 1}, {0, 0}}, {{pills, 1}, {0, 0}}},
        {{{pills, 4000000000}, {pills, 4000000000}}, {{pills, 4000000000}, {pills, 4000000000}}},
        {{{gun, 7}, {0, 0}}, {{gun, 7}, {0, 0}}},
        {{{pills, 7}, {gun, 1}}, {{pills, 7}, {gun, 1}}},
    };
    for (const auto& [before, after] : cases) {
        Fill(bag, before);
        Split(world, {0, InventoryCode::UserInventory, 0, 1});
        EXPECT_EQ(ContentOf(bag), after) << before[0].second;
    }
    // The bag still holds the last case, 7 pills and a gun, which cannot be thrown away until task
    // 2 is completed.
    Drop(world, {0, InventoryCode::UserInventory, 1});
    EXPECT_EQ(bag[1].itemId, gun);
    world.tasks.Ensure(2).Ensure(Task::completed);
    Drop(world, {0, InventoryCode::UserInventory, 1});
    EXPECT_EQ(ContentOf(bag), (Content{{pills, 7}, {0, 0}}));
}

TEST_F(ItemMovesTest, OneReachesWhatIsNear) {
    auto& car = world.MyCar().Set(Field::placement, {10, 13, 0});
    car.Edit(Field::inventory);
    Fill(bag, {{0, 0}, {0, 0}});
    Fill(inside, {{gun, 1}, {pills, 5}});
    EXPECT_TRUE(CanTakeAll(field, chest) && CanPutAll(field, chest) && CanTakeAllFromCar(world, car));
    // The range 1 to 1 takes only the pills; on the way back they pass over slot 0, where the gun
    // still lies.
    TakeAll(field, {chest.Id(), 1, 1});
    EXPECT_EQ(ContentOf(bag), (Content{{pills, 5}, {0, 0}}));
    PutAll(field, {chest.Id(), 0, 0});
    EXPECT_EQ(ContentOf(inside), (Content{{gun, 1}, {pills, 5}}));
    TakeAllFromCar(world, {car.Id()});

    // Just out of reach: the chest is now 1.01 away and the car 3.01.
    agent.Set(Field::placement, {10, 9.99, 0});
    chest.Set(Field::placement, {10, 11, 0});
    EXPECT_FALSE(CanTakeAll(field, chest) || CanPutAll(field, chest) || CanTakeAllFromCar(world, car));
    Fill({car, Field::inventory}, {{jacket, 1}});
    TakeAllFromCar(world, {car.Id()});
    EXPECT_EQ(bag[0].itemId, 0);
    agent.Remove(Field::presence);
    TakeAllFromCar(world, {car.Id()});
    EXPECT_EQ(bag[0].itemId, jacket) << "on the road the car is wherever he is";
}

}  // namespace
}  // namespace Zorva
