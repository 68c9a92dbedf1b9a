#include <gmock/gmock.h>

#include "Game/scenes/arena/arena_test.h"

namespace Game {
namespace {

TEST_F(ArenaTest, TheStickGoesWithWhatThePlayerSees) {
    Open();
    const Camera camera = arena->scene.camera;
    const auto whereSeen = [&] {
        const auto& place = core.world().MyAgent()[Field::placement];
        return camera.ToScreen({float(place.x), 0, float(place.y)}, {0, 0, 1280, 720}).value_or(Vec2{});
    };
    const Vec2 start = whereSeen();
    stage.Pull("walk/dpad", {0, -60});
    Step(0.5);
    EXPECT_NEAR(whereSeen().x, start.x, 3);
    EXPECT_LT(whereSeen().y, start.y - 20);
}

}  // namespace
}  // namespace Game
