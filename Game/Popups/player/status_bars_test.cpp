#include "Game/Popups/player/status_bars.h"

#include <gtest/gtest.h>

#include "platform/ui/stage.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/test_world.h"

namespace Game {
namespace {

struct StatusBarsTest : Zorva::TestWorld {};

TEST_F(StatusBarsTest, WhoLacksAPartHasAnEmptyBar) {
    Stage stage;
    stage.draw = [this](Ui& ui) {
        Draw(ui, ToxicityPresenter{world});
        Draw(ui, SatietyPresenter{world});
        Draw(ui, ChargePresenter{world});
    };
    stage.Frame(0.02);
    EXPECT_EQ(stage.Print(), "toxicity: bar 0 %\nsatiety: bar 0 %\n");  // and no charge before the arm

    *world.me().Edit(User::toxicity) = {.val = 30, .max = 120};
    *world.me().Edit(User::satiety) = {.val = -5, .max = 0};
    *world.me().Edit(User::charge) = {.val = 3, .max = 5};
    world.tasks.Ensure(10).Ensure(Task::completed);
    stage.Frame(0.02);
    EXPECT_EQ(stage.Print(), "toxicity: bar 25 %\nsatiety: bar 0 %\ncharge: cells 3 of 5\n");
}

}  // namespace
}  // namespace Game
