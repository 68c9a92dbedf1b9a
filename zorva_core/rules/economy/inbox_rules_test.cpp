#include "zorva_core/rules/economy/inbox_rules.h"
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/rules/field/home/home_storage.h"
#include "zorva_core/spaces/inbox.h"

namespace Zorva {
namespace {

using namespace InboxExtensions;

constexpr int pills = 2, gun = 3, injector = 4;

struct InboxTest : FieldTest {
    InboxTest() {
        refs.items.Ensure(pills).Set(ItemInfo::stackable, {100});
        refs.items.Ensure(gun);
        refs.items.Ensure(injector).Set(ItemInfo::liftBonus, {2, 50});
    }
};

TEST_F(InboxTest, GiftsAreTakenStackByStack) {
    const Bag bag = me.Edit(User::inventory);
    const struct {
        InventoryStack gift;
        Content before, after;
        uint32_t left;
    } cases[] = {
        {{pills, 250}, {{0, 0}, {pills, 70}, {0, 0}}, {{pills, 70}, {pills, 100}, {0, 0}}, 150},
        {{pills, 250}, {{gun, 1}, {pills, 70}, {pills, 100}}, {{gun, 1}, {pills, 100}, {pills, 100}}, 220},
        {{pills, 20}, {{0, 0}, {pills, 100}}, {{pills, 20}, {pills, 100}}, 0},
        {{gun, 2}, {{gun, 1}, {0, 0}, {0, 0}}, {{gun, 1}, {gun, 1}, {0, 0}}, 1},
        {{gun, 2}, {{gun, 1}}, {{gun, 1}}, 2},
        {{gun, 1}, Content(12, {gun, 1}), Content(12, {gun, 1}), 1},
    };
    for (const auto& [stack, before, after, left] : cases) {
        Fill(bag, before);
        const uint32_t id = Add(world.inbox, stack).Id();
        Take(world, {id});
        EXPECT_EQ(ContentOf(bag), after);
        EXPECT_EQ(world.inbox[id][Inbox::item].count, left);
        EXPECT_EQ(bool(world.inbox[id]), left > 0);
    }
    Content full(12, {gun, 1});
    full[10] = {0, 0};
    Fill(bag, full);
    const uint32_t id = Add(world.inbox, {gun, 1}).Id();
    Take(world, {id});
    EXPECT_TRUE(bag[10].IsEmpty()) << "a slot that is not the player's any more";
}

TEST_F(InboxTest, GiftsAreNewForAMonth) {
    world.currentTick = {100'000'000};
    for (const uint32_t age : {0u, InboxEntityLifetimeInTicks - 1, InboxEntityLifetimeInTicks})
        Add(world.inbox, {gun, 1}).Set(Inbox::created, {world.currentTick - age});
    EXPECT_EQ(GetNewInboxItemsCount(world.inbox), 2u);
    EXPECT_EQ(HomeLocationExtensions::GetOwnedCount(world, gun), 2u) << "he is not shown the third any more";
    world.inbox[3].Remove(Inbox::disposable);
    EXPECT_EQ(GetNewInboxItemsCount(world.inbox), 3u);
    Acknowledge(world);
    EXPECT_EQ(GetNewInboxItemsCount(world.inbox), 0u);
}

TEST_F(InboxTest, AnInjectorMakesRoomForWhoHasNone) {
    const Bag bag = me.Edit(User::inventory);
    Fill(bag, {{gun, 1}, {0, 0}});
    auto& gift = Add(world.inbox, {injector, 2});
    ConsumeInjector(world, {gift.Id()});
    EXPECT_FALSE(me.Has(User::liftBonus)) << "it fits into the bag";
    bag.Set(1, {gun, 1});
    for (int again = 0; again < 2; ++again) {
        ConsumeInjector(world, {gift.Id()});
        EXPECT_EQ(me[User::liftBonus], (User::LiftBonus{2, world.currentTick + 50u, injector}));
        EXPECT_EQ(gift[Inbox::item].count, 1u);
    }
    me.Remove(User::liftBonus);
    ConsumeInjector(world, {gift.Id()});
    EXPECT_EQ(world.inbox.Count(), 0u);
}

}  // namespace
}  // namespace Zorva
