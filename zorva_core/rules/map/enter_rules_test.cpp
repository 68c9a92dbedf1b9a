#include "zorva_core/rules/map/enter_rules.h"
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/spawn_info.h"

namespace Zorva {
namespace {

struct EnterTest : FieldTest {
    Space<SpawnInfo>& points = refs.fields[1].Edit(FieldInfo::spawnInfoSubspace);

    void Point(Kind<SpawnInfo, Marker> mark, Fixed x, std::optional<CarTier> tier = {}) {
        auto& point = points.Create().Ensure(mark).Set(SpawnInfo::placement, {x, 5, 90});
        if (tier) point.Set(SpawnInfo::carCondition, {*tier});
    }
    /// Where the player and his car come to stand.
    std::pair<Fixed, Fixed> Enter() {
        agent.Remove(Field::presence, Field::placement);
        world.MyCar().Remove(Field::placement);
        MapExtensions::Enter(world, {world.MyLocation().Id()});
        EXPECT_EQ(agent.Has(Field::presence), agent.Has(Field::placement));
        return {agent[Field::placement].x, world.MyCar()[Field::placement].x};
    }
};

TEST_F(EnterTest, EveryoneHasHisDoor) {
    world.random.SeedMissing({1});
    const uint32_t seed = world.random.GetSeed(int32_t(RandomId::Location));
    const Fixed corner = Enter().first;
    EXPECT_LT(corner, Fixed(1));
    EXPECT_FALSE(world.MyCar().Has(Field::placement));
    EXPECT_NE(world.random.GetSeed(int32_t(RandomId::Location)), seed) << "a draw among one";

    Point(SpawnInfo::carPoint, 15);
    Point(SpawnInfo::carPoint, 4);
    Point(SpawnInfo::entrance, 5, CarTier::Second);
    EXPECT_EQ(Enter(), std::pair(Fixed(5), Fixed(4)));
    Point(SpawnInfo::entrance, 7, CarTier::First);
    Point(SpawnInfo::carPoint, 19, CarTier::First);
    EXPECT_EQ(Enter(), std::pair(Fixed(7), Fixed(19)));

    me.Ensure(User::death);
    EXPECT_EQ(Enter().first, Fixed(2));
    Point(SpawnInfo::reborn, 9);
    EXPECT_EQ(Enter().first, Fixed(9));

    MapExtensions::Enter(world, {world.MyLocation().Id()});  // he is in there already
    EXPECT_EQ(agent[Field::presence].status, PlayerStatus::Joining);
    me.Ensure(User::ride);
    Enter();
    EXPECT_FALSE(agent.Has(Field::presence));
    me.Remove(User::ride);
    MapExtensions::Enter(world, {77});
    EXPECT_FALSE(agent.Has(Field::presence));
}

}  // namespace
}  // namespace Zorva
