/*
 * Proves that senseless commands leave no trace, by running two cores side by side. Both are
 * furnished alike and tick together, but only the first is given the commands; after each tick
 * their texts must still be equal. Nothing is reset in between, since a refused command leaves the
 * state that the next one starts from. At the end a valid command has to make the two differ,
 * which shows that the comparison does notice a change.
 */
#include <gmock/gmock.h>
#include "zorva_core/core/core_test.h"
#include "zorva_core/rules/economy/inbox_rules.h"
#include "zorva_core/rules/field/activity_rules.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/inbox.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/arena.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {
namespace {

using enum InventoryCode;

// The source takes the low three bits and the target the next ones: from code 3 to code 1 gives 1
// * 8 + 3 = 11.
constexpr uint8_t Mode(InventoryCode from, InventoryCode to) { return uint8_t(int(to) << 3 | int(from)); }

/// Both players have things, and stand among others.
struct RefusedCommandsTest : TwinCoreTest {
    // Furnish runs once for each core and overwrites these, so they fit both worlds only as long
    // as both hand out the same ids. Whatever it creates must come in the same order in both.
    uint32_t locked, far, recycler, unknownGift, gun;

    RefusedCommandsTest() {
        for (ZorvaCore* each : {&core, &twin}) Furnish(WorldOf(*each));
        BothTick();
        EXPECT_TRUE(AgentExtensions::IsPlayerActive(core.world().MyAgent()));
    }

    /// The bag holds cola, spare parts and a gun, and one part where it fills no more. Around the player stand things that he cannot use.
    void Furnish(ZorvaWorld& world) {
        auto& me = world.me();
        auto& room = *world.MyField();
        const auto& items = world.refs.items;
        const auto cola = int16_t(items.FindByName("cola").Id()), resource = int16_t(items.FindByName("gungear_1").Id());
        const Bag bag = me.Edit(User::inventory);
        bag.Set(0, {.itemId = cola, .count = 5});
        bag.Set(1, {.itemId = resource, .count = 5});
        bag.Set(2, {.itemId = 1001, .count = 1});
        bag.SetSize(12);  // two more than he can fill
        bag.Set(11, {.itemId = resource, .count = 1});
        me.Edit(User::carTrunk).Set(0, {.itemId = cola, .count = 5});
        me.Set(User::satiety, {100, 150});
        world.MyAgent().Set(Field::presence, {PlayerStatus::Active}).Set(Field::placement, {2, 2, 0});
        world.MyCar().Set(Field::placement, {2, 8, 0});
        // The part in slot 0 gives a wrongly allowed taking something to move, so that it would
        // show in the text.
        const auto put = [&](Fixed x) -> auto& {
            auto& thing = room.Create().Set(Field::placement, {x, 2, 0});
            thing.Edit(Field::inventory).SetSize(2);
            thing.Edit(Field::inventory).Set(0, {.itemId = resource, .count = 1});
            return thing;
        };
        locked = put(2).Ensure(Field::chest).Ensure(Field::locked).Id();
        // The player stands at x = 2, so this chest is 4 away, while the locked one and the
        // recycler are right where he is and distance cannot be why they refuse.
        far = put(6).Ensure(Field::chest).Id();
        recycler = put(2).Set(Field::bench, {.type = BenchType::Recycler}).Id();
        unknownGift = InboxExtensions::Add(world.inbox, {.itemId = 30000, .count = 1}).Id();
        gun = InboxExtensions::Add(world.inbox, {.itemId = 1001, .count = 1}).Id();
    }
};

TEST_F(RefusedCommandsTest, ChangeNothing) {
    const auto bagTo = [](InventoryCode to) { return Mode(UserInventory, to); };
    const auto toBag = [](InventoryCode from) { return Mode(from, UserInventory); };
    constexpr uint32_t nobody = 999, player = 0;
    const uint32_t agent = core.world().MyAgent().Id(), car = core.world().MyCar().Id();
    // Still fits into the three bits that Mode keeps for a code, so it arrives unchanged.
    const InventoryCode unknown{3};
    const auto both = bagTo(UserInventory);

    // In the bag slot 0 is cola, 1 parts, 2 the gun and 3 empty; 10 and 11 lie beyond what he can
    // fill, and 99 does not exist. The second case is the same slot onto itself, reached through
    // the agent's id.
    const std::vector<Input::DragItem> drags = {
        {both, player, 0, 0},
        {bagTo(TargetInventory), agent, 0, 0},
        {both, player, 3, 0},
        {both, player, 0, 99},
        {both, player, 4000000000, 0},
        {both, player, 0, 10},
        {both, player, 11, 0},
        {bagTo(unknown), player, 0, 0},
        {toBag(unknown), player, 0, 0},
        {bagTo(UserEquipment), player, 0, 0},
        {bagTo(UserEquipment), player, 0, 2},
        {bagTo(UserEquipment), player, 2, 4},
        {bagTo(TargetInventory), nobody, 0, 0},
        {bagTo(TargetInventory), locked, 0, 1},
        {toBag(TargetInventory), locked, 0, 3},
        {toBag(TargetInventory), far, 0, 3},
        {bagTo(TargetInventory), recycler, 0, 1},
        {bagTo(TargetEquipment), recycler, 0, 0},
    };
    // Among these are a range that lies wholly in the surplus slots, 10 to 11, and one that ends
    // before it starts, 5 to 4.
    const std::vector<Input::MoveItem> moves = {
        {both, player, 3, 0, 0},
        {both, player, 99, 0, 0},
        {both, player, 0, 10, 11},
        {both, player, 0, 5, 4},
        {bagTo(UserEquipment), player, 2, 0, 0},
        {bagTo(unknown), player, 0, 0, 0},
        {bagTo(TargetInventory), nobody, 0, 0, 0},
        {bagTo(TargetInventory), recycler, 0, 0, 0},
        {toBag(TargetInventory), locked, 0, 0, 0},
        {toBag(TargetInventory), far, 0, 0, 0},
    };
    // Slot 0 onto itself, onto another item and into the surplus; then the single pieces in 11 and
    // 2, which cannot be halved, and an empty source.
    const std::vector<Input::SplitItem> splits = {
        {player, UserInventory, 0, 0},  {player, UserInventory, 0, 1},   {player, UserInventory, 0, 10},
        {player, UserInventory, 11, 3}, {player, UserInventory, 2, 3},   {player, UserInventory, 3, 4},
        {player, UserInventory, 0, 99}, {nobody, TargetInventory, 0, 1}, {player, unknown, 0, 1},
    };
    // Slot 0 does hold cola; it is refused because Furnish completes no task that would let the
    // player throw things away.
    const std::vector<Input::DropItem> drops = {
        {player, UserInventory, 0}, {player, UserInventory, 99}, {nobody, TargetInventory, 0}, {player, unknown, 0}};
    const std::vector<Input::ConsumeItem> meals = {
        {player, UserInventory, 0},  {player, UserInventory, 1},   {player, UserInventory, 3},
        {player, UserInventory, 99}, {nobody, TargetInventory, 0}, {player, unknown, 0},
    };
    // The recycler has slots 0 and 1 only, and its one part lies in slot 0, outside the range 5 to
    // 9 even if that is cut to the last slot.
    const std::vector<Input::TakeAll> takes = {{nobody, 0, 0}, {locked, 0, 0}, {far, 0, 0}, {agent, 0, 0}, {recycler, 5, 9}};
    const std::vector<Input::PutAll> puts = {{nobody, 0, 0}, {locked, 0, 0}, {far, 0, 0}, {recycler, 0, 0}, {agent, 0, 0}};
    // The locked chest is near but no car, and the player's own car stands 6 away from him.
    const std::vector<Input::CarTakeAll> cars = {{nobody}, {locked}, {car}};
    const std::vector<Input::InboxTake> gifts = {{nobody}, {unknownGift}};
    const std::vector<Input::InboxConsumeInjector> injectors = {{nobody}, {unknownGift}, {gun}};

    // ASSERT_EQ leaves only this lambda: after a first difference the rest of the list would fail
    // as well and is skipped, but the next list still runs.
    const auto refuse = [&](auto kind, const auto& commands) {
        for (size_t i = 0; i < commands.size(); ++i) {
            WorldOf(core).input().Set(kind, commands[i]);
            BothTick();
            ASSERT_EQ(TextOf(core), TextOf(twin)) << "command " << kind.slot << ", case " << i;
        }
    };
    refuse(Input::dragItem, drags);
    refuse(Input::moveItem, moves);
    refuse(Input::splitItem, splits);
    refuse(Input::dropItem, drops);
    refuse(Input::consumeItem, meals);
    refuse(Input::takeAll, takes);
    refuse(Input::putAll, puts);
    refuse(Input::carTakeAll, cars);
    refuse(Input::inboxTake, gifts);
    refuse(Input::inboxConsumeInjector, injectors);
    // A refusal is an ordinary outcome and must not be logged as an error either.
    EXPECT_THAT(log.errors, testing::IsEmpty());

    core.ops().InboxTake(core.world().inbox[gun]);
    BothTick();
    EXPECT_NE(TextOf(core), TextOf(twin)) << "one that does make sense";
}

}  // namespace
}  // namespace Zorva
