#include "zorva_core/world/arena.h"
#include "velmora/ecs/handle.h"
#include "velmora/errors.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/test_world.h"

namespace Zorva {
namespace {

struct ArenaTest : TestWorld {
    Entity<FieldInfo>& info = refs.fields.Ensure(7);
    Entity<Location>& location = world.locations.Create().Set(Location::info, {7});

    /// What the location makes when somebody first asks for its field.
    Arena& Field() { return static_cast<Arena&>(location.Edit(Location::field)); }
    Entity<SpawnInfo>& AddSpawn(const char* name, Fixed x) {
        auto& spawn = info.Edit(FieldInfo::spawnInfoSubspace).Create();
        return spawn.Set(SpawnInfo::ident, {name}).Set(SpawnInfo::placement, {x, 5, 90}).Set(SpawnInfo::namedArea, {Shape::Square, 1, 2});
    }
};

TEST_F(ArenaTest, GridAndNamedAreasComeFromTheDesign) {
    EXPECT_THROW(Field(), InvalidOperationError);
    info.Set(FieldInfo::size, {20, 10});
    AddSpawn("gate", 5);
    AddSpawn("", 12).Remove(SpawnInfo::ident);
    const Arena& field = Field();

    EXPECT_FALSE(field.grid.IsGridBlocked({80, 40}, NavGridLayer::Walk));
    EXPECT_TRUE(field.grid.IsGridBlocked({81, 40}, NavGridLayer::Walk));
    EXPECT_TRUE(field.grid.IsGridBlocked({80, 41}, NavGridLayer::Walk));
    ASSERT_EQ(field.namedAreas.size(), 1);
    EXPECT_TRUE(field.namedAreas.at("gate").Contains({7, 5}));  // turned: its length lies along x
    EXPECT_FALSE(field.namedAreas.at("gate").Contains({5, 7}));
}

TEST_F(ArenaTest, EntitiesOfANameAreMadeOnce) {
    info.Set(FieldInfo::size, {20, 10});
    Arena& field = Field();
    field.Create();
    EXPECT_FALSE(field.FindByName(""));  // nameless is not the same
    auto& boss = field.Ensure("boss");
    EXPECT_EQ(boss.Id(), 2u);
    EXPECT_EQ(&field.Ensure("boss"), &boss);
    EXPECT_EQ(field.Ensure("guard").Id(), 3u);
}

TEST_F(ArenaTest, AskingWhereThePlayerIsMakesNothing) {
    info.Set(FieldInfo::size, {20, 10});
    const auto isNowhere = [this] { return !world.MyField() && !world.MyAgent() && !world.MyCar(); };
    EXPECT_TRUE(isNowhere() && !world.MyPin() && !world.MyLocation());
    me.Set(User::location, {.pin = 9, .field = location.Id(), .agent = 1, .car = 2});
    EXPECT_TRUE(isNowhere() && !world.MyPin() && world.MyLocation());
    EXPECT_FALSE(location.Has(Location::field));
    Field();
    EXPECT_TRUE(world.MyField() && !world.MyAgent() && !world.MyCar());

    const Handle handle(location);
    location.Destroy();
    EXPECT_TRUE(isNowhere());
    EXPECT_THROW(Arena::Of(*handle), InvalidOperationError);
}

TEST_F(ArenaTest, TwoAreasOfOneNameMakeNoField) {
    info.Set(FieldInfo::size, {20, 10});
    AddSpawn("gate", 5);
    AddSpawn("gate", 9);
    EXPECT_THROW(Field(), DuplicateKeyError);
}

}  // namespace
}  // namespace Zorva
