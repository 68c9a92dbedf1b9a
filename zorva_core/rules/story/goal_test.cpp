#include "zorva_core/rules/story/goal.h"
#include "zorva_core/rules/field/field_test.h"
#include "zorva_core/spaces/spawn_info.h"

namespace Zorva {
namespace {

struct GoalTest : FieldTest {
    Goal goal{world, 1, 1};

    GoalTest() {
        auto& points = refs.fields[ZorvaWorld::homeFieldInfoId].Edit(FieldInfo::spawnInfoSubspace);
        points.Ensure(1).Set(SpawnInfo::ident, {"there"}).Set(SpawnInfo::placement, {10, 14, 0});
        refs.mobs.Ensure(3).Set(MobInfo::ident, {"tess"});
        refs.mobs.Ensure(4).Set(MobInfo::ident, {"kay"});
    }
    /// Ticks until it is over.
    int Last(Routine routine) {
        int ticks = 0;
        for (; routine.Advance() && ticks < 1000; ++ticks) Ticks();
        return ticks;
    }
};

TEST_F(GoalTest, ScriptedWalksEnd) {
    auto& mob = AddMob();
    const auto walk = [&](Fixed velocity) {
        mob.Set(Field::placement, {10, 12, 0}).Set(Field::velocity, {velocity});
        const int ticks = Last(goal.Walk(Thing(mob), "there"));
        EXPECT_EQ(mob[Field::placement].y, Fixed(14));
        return ticks;
    };
    EXPECT_EQ(walk(2), 10);
    EXPECT_EQ(walk(0), 21) << "whatever holds him";
    EXPECT_EQ(Last(goal.Walk(Thing(mob), "there")), 1) << "he is there already";
    mob.Destroy();
    EXPECT_THROW(Last(goal.Walk(Thing(mob), "there")), StoryError);
}

TEST_F(GoalTest, SomebodyComesOnceAndStandsAsEver) {
    const Thing tess = goal.Bring("tess", "there");
    EXPECT_EQ(&*goal.Bring("tess", "there"), &*tess);
    EXPECT_TRUE(tess->Has(Field::obstacle, Field::spawnRef));
    tess->Destroy();
    EXPECT_FALSE(goal.Bring("kay", "there")->Has(Field::obstacle));
    EXPECT_THROW((void)goal.Bring("kay", "elsewhere"), StoryError);
    EXPECT_THROW((void)goal.Find("tess"), StoryError);
}

}  // namespace
}  // namespace Zorva
