#include "gallery/field_plan.h"

#include <gmock/gmock.h>

#include "platform/ui/stage.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/world/test_world.h"

namespace Gallery {
namespace {

using namespace Zorva;

struct FieldPlanTest : TestWorld {
    const Arena& Make(uint32_t id) { return Arena::Of(MapExtensions::CreateLocation(world, id, refs.pins[0], 0)); }
};

TEST_F(FieldPlanTest, EveryShippedFieldCanBeEntered) {
    refs.LoadFrom(DATA_FOLDER);
    refs.Init();
    for (const auto& info : refs.fields) EXPECT_THAT(FindBlockedPoints(Make(info.Id())), testing::IsEmpty()) << info[FieldInfo::ident].name;
}

TEST_F(FieldPlanTest, ABlockedEntranceGivesItselfAway) {
    auto& info = refs.fields.Ensure(1).Set(FieldInfo::size, {20, 10});
    auto& points = info.Edit(FieldInfo::spawnInfoSubspace);
    points.Ensure(1).Set(SpawnInfo::ident, {"gate"}).Set(SpawnInfo::placement, {5, 5, 0}).Ensure(SpawnInfo::entrance);
    points.Ensure(2).Set(SpawnInfo::ident, {"bed"}).Set(SpawnInfo::placement, {15, 5, 0}).Ensure(SpawnInfo::reborn);
    points.Ensure(3).Set(SpawnInfo::placement, {5, 5, 0}).Set(SpawnInfo::obstacle, {1, 1, Shape::Square, NavGridMask::Base});
    const Arena& field = Make(1);
    EXPECT_THAT(FindBlockedPoints(field), testing::ElementsAre("1 gate"));

    Platform::Stage stage;
    stage.draw = [&](Platform::Ui& ui) { DrawPlan(ui, field); };
    stage.Frame(0.02);
    EXPECT_THAT(stage.Print(), testing::AllOf(testing::HasSubstr("gate"), testing::HasSubstr("bed")));
}

}  // namespace
}  // namespace Gallery
