#include <gmock/gmock.h>
#include "zorva_core/core/core_test.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/world/arena.h"

namespace Zorva {
namespace {

/// By the player's own operations, and those of who tries the game out.
TEST_F(LocalCoreTest, AtHomeOneGetsHungryAndHurt) {
    core.Run({}, false);
    Ticks();
    auto& world = const_cast<ZorvaWorld&>(core.world());
    const auto& me = world.me();
    core.ops().Enter(me[User::location].field);
    Ticks();
    EXPECT_EQ(world.MyAgent()[Field::presence].status, PlayerStatus::Joining);
    EXPECT_EQ(world.MyAgent()[Field::placement], (Placement{2.5, 10, 270}));
    EXPECT_EQ(world.MyCar()[Field::placement].x, Fixed(2));

    core.ops().admin.GiveItem({.item = 1001, .count = 1, .damage = 12, .durability = 70});
    core.ops().admin.DecreaseHealth();
    core.ops().admin.DecreaseSatiety();
    Ticks();
    const InventoryStack& given = me[User::inventory][0];
    EXPECT_EQ(std::pair(given.itemId, given.damage), std::pair(int16_t{1001}, uint16_t{12}));
    EXPECT_EQ(me[User::health], (Limited{90, 100}));
    EXPECT_EQ(me[User::charge], (Limited{0, 2}));
    EXPECT_EQ(me[User::satiety].val, 90);
    core.ops().admin.GiveItem({.item = 70000, .count = 1});  // no stack can hold such an id
    world.MyAgent().Set(Field::presence, {PlayerStatus::Active});
    Ticks(602);
    EXPECT_TRUE(me[User::inventory][1].IsEmpty());
    EXPECT_EQ(me[User::satiety].val, 89);
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace Zorva
