#include "Game/assets/pool.h"

#include <gtest/gtest.h>

#include "platform/ui/stage.h"
#include "velmora/errors.h"

namespace Game {
namespace {

TEST(ZorvaPoolProxy, TakesWhatIsLoadedAndLeavesNothingBehind) {
    Stage stage;
    Assets assets(stage);
    auto world = std::make_unique<World>();
    ZorvaPoolProxy pool(assets, world->root);
    EXPECT_THROW((void)pool.Take("Mobs/Dog"), InvalidOperationError);
    const auto loading = pool.Load("Mobs/Dog");
    stage.Step(0.1);
    ASSERT_TRUE(loading.isCompleted());

    PooledReference dog = pool.Take("Mobs/Dog"), other = pool.Take("Mobs/Dog");
    dog->caption = "Rex";
    dog = pool.Take("Mobs/Dog");
    EXPECT_EQ(dog->caption, "");
    EXPECT_EQ(world->root.Parts().size(), 2u);
    other.Release();
    EXPECT_EQ(world->root.Parts().size(), 1u);
    world.reset();  // the scene may go first
    EXPECT_FALSE(dog);
}

}  // namespace
}  // namespace Game
