/*
 * Tests how command codes turn into inventories and slots, and when the player may change a slot.
 * The fixture puts the player's agent and one other entity side by side in one field, and each
 * test then changes their components. Those changes add up, so the order of the lines in a test
 * matters.
 */
#include "zorva_core/rules/inventory/drag_utils.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/world/arena.h"
#include "zorva_core/world/test_world.h"

namespace Zorva {
namespace {

// Members are set up in the order of their declaration: the field first, then the two entities in
// it. The constructor body runs after that, so the thing already exists when it is placed.
struct DragUtilsTest : TestWorld {
    DragUtilsTest() {
        world.me().Set(User::location, {.field = 1}).Edit(User::equipment).SetSize(4);
        thing.Set(Field::placement, {4, 5, 0}).Edit(Field::inventory).SetSize(2);
        thing.Edit(Field::equipment).SetSize(2);
        thing.Edit(Field::collection).SetSize(2);
    }
    bool IsEditable(Kind<User, Inventory, true> kind, uint32_t index) { return DragUtils::IsEditable(player, {world.me(), kind, index}); }
    bool IsEditable(Kind<Field, Inventory, true> kind) { return DragUtils::IsEditable(player, {thing, kind, 1}); }
    Arena& MakeField() {
        refs.fields.Ensure(7).Set(FieldInfo::size, {20, 10});
        world.locations.Ensure(1).Set(Location::info, {7}).Edit(Location::field);
        return static_cast<Arena&>(world.locations[1].Edit(Location::field));
    }

    Arena& field = MakeField();
    Entity<Field>& player = field.Create().Set(Field::placement, {3, 5, 0});
    Entity<Field>& thing = field.Create();
};

TEST_F(DragUtilsTest, CodesNameWhatIsThere) {
    using enum InventoryCode;
    const auto modes = DragUtils::UnpackDragMode(0x2C);
    EXPECT_EQ(modes, std::pair(UserInventory, UserEquipment));
    EXPECT_EQ(DragUtils::DecodeInventory(world, UserEquipment, 0), Bag(world.me(), User::equipment));
    EXPECT_EQ(DragUtils::DecodeInventory(world, TargetEquipment, thing.Id()), Bag(thing, Field::equipment));
    EXPECT_TRUE(DragUtils::DecodeSlot(world, TargetInventory, 1, thing.Id()));

    EXPECT_FALSE(DragUtils::DecodeSlot(world, TargetInventory, 2, thing.Id())) << "the bag has become smaller";
    EXPECT_FALSE(DragUtils::DecodeSlot(world, TargetInventory, 0, 99));
    EXPECT_FALSE(DragUtils::DecodeSlot(world, InventoryCode{2}, 0, thing.Id())) << "a code that names nothing";
    // Targets are looked up where the player is now. Without a location even the thing that was
    // found above is gone.
    world.me().Set(User::location, {});
    EXPECT_FALSE(DragUtils::DecodeSlot(world, TargetInventory, 0, thing.Id()));
}

TEST_F(DragUtilsTest, WeaponsInUseAndLockedQuickSlotsStay) {
    EXPECT_TRUE(IsEditable(User::equipment, 0));
    // Reloading holds slot 0 and leaves slot 1 open. Slot 2 is shut for want of level: level 15
    // opens it while the reload still runs.
    player.Set(Field::activity, {ActivityType::Reload, {}});
    EXPECT_FALSE(IsEditable(User::equipment, 0));
    EXPECT_TRUE(IsEditable(User::equipment, 1));
    EXPECT_FALSE(IsEditable(User::equipment, 2));
    world.me().Set(User::growth, {.level = 15});
    EXPECT_TRUE(IsEditable(User::equipment, 2));
}

TEST_F(DragUtilsTest, OthersThingsAreOpenWhenNearAndMeantForIt) {
    EXPECT_FALSE(IsEditable(Field::inventory));
    thing.Set(Field::interactable, {Interaction::Atm});
    EXPECT_TRUE(IsEditable(Field::inventory));
    // The lock outweighs the interaction that opened the inventory just before.
    thing.Set(Field::chest, {1}).Set(Field::locked, {});
    EXPECT_FALSE(IsEditable(Field::inventory));
    thing.Remove(Field::locked);
    EXPECT_TRUE(IsEditable(Field::inventory));
    EXPECT_FALSE(IsEditable(Field::equipment));
    // From x = 2 the thing at x = 4 is two steps away, too far for its inventory.
    player.Set(Field::placement, {2, 5, 0});
    EXPECT_FALSE(IsEditable(Field::inventory));

    // A fridge opens its equipment even from two steps away; a shower at the same place does not.
    thing.Set(Field::bench, {.type = BenchType::Fridge});
    EXPECT_TRUE(IsEditable(Field::equipment));
    EXPECT_FALSE(IsEditable(Field::collection));
    thing.Set(Field::bench, {.type = BenchType::Shower});
    EXPECT_FALSE(IsEditable(Field::equipment));
}

}  // namespace
}  // namespace Zorva
