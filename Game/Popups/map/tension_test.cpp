#include "Game/Popups/map/tension.h"

#include <gmock/gmock.h>

#include "platform/ui/stage.h"
#include "velmora/text.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/world/test_world.h"

namespace Game {
namespace {

struct TensionTest : Zorva::TestWorld {};

TEST_F(TensionTest, FollowsTheDistrictsOwnRecord) {
    constexpr uint32_t district = 2, farm = 3;
    const auto& place = refs.pins.Ensure(farm).Set(PinInfo::districtRef, {district});
    refs.pins.Ensure(district).Edit(PinInfo::tension)->tensionLevels = {0, 0, 1, 1, 2, 3};
    auto& pin = world.pins.Ensure(district).Set(Pin::tensionDecrease, {world.currentTick + 50});
    Stage stage;
    stage.draw = [&](Ui& ui) {
        DrawTension(ui, world, place);
        DrawTensionEnd(ui, world, place);
    };
    const struct {
        uint8_t value;
        uint32_t stars;
        std::array<int, 3> lit;  // up to each star
        bool isAngry;
    } cases[] = {{0, 0, {0, 0, 0}, false}, {3, 1, {2, 1, 0}, true}, {9, 3, {2, 2, 1}, true}};
    for (const auto& [value, stars, lit, isAngry] : cases) {
        pin.Set(Pin::tension, {value});
        stage.Frame(0.02);
        EXPECT_EQ(GetTensionStars(world, place), stars);
        EXPECT_THAT(stage.Print("tension"),
                    testing::StartsWith(Format(
                        "tension: row\n  4: cells {0} of 2\n  5: note\n  8: cells {1} of 2\n  9: note\n  10: cells {2} of 1\n  11: note\n",
                        lit[0], lit[1], lit[2])));
        EXPECT_EQ(stage.Sees("calm"), isAngry);
    }
    refs.pins[district].Remove(PinInfo::tension);
    stage.Frame(0.02);
    EXPECT_EQ(GetTensionStars(world, place), 0u);
    EXPECT_FALSE(stage.Sees("tension"));
}

}  // namespace
}  // namespace Game
