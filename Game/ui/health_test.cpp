#include "Game/ui/health.h"

#include "platform/ui/stage.h"
#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/world/test_world.h"

namespace Game {
namespace {

using HealthPresenterTest = Zorva::TestWorld;

TEST_F(HealthPresenterTest, ShowsHealthAndTheShieldOfWhoeverIsTheAgentNow) {
    HealthPresenter health{world};
    Stage stage;
    stage.draw = [&](Ui& ui) { ui.Show("self", health); };
    const auto print = [&] {
        stage.Frame(0.1);
        return stage.Print("self/health");
    };
    EXPECT_EQ(print(), "health: bar \"0 / 0\" 0 %\n");
    world.me().Set(User::health, {30, 100});
    EXPECT_EQ(print(), "health: bar \"30 / 100\" 25 %\n");  // starving
    world.me().Set(User::satiety, {50, 100});
    EXPECT_EQ(print(), "health: bar \"30 / 100\" 30 %\n");

    // The player arrives in a place, and their agent finds a shield there.
    refs.fields.Ensure(7).Set(FieldInfo::size, {20, 10});
    auto& place = world.locations.Create().Set(Zorva::Location::info, {7});
    auto& agent = place.Edit(Zorva::Location::field).Create();
    world.me().Set(User::location, {.field = place.Id(), .agent = agent.Id()});
    EXPECT_EQ(print(), "health: bar \"30 / 100\" 30 %\n");
    agent.Set(Field::shield, {.val = 40});
    EXPECT_EQ(print(), "health: bar \"30 / 100 (40)\" 30 %\n");
}

}  // namespace
}  // namespace Game
