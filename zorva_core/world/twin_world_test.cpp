#include "zorva_core/world/twin_world.h"
#include <gmock/gmock.h>
#include "zorva_core/spaces/pin.h"
#include "zorva_core/world/test_world.h"

namespace Zorva {
namespace {

using testing::HasSubstr;

using TwinWorldTest = TestWorld;

TEST_F(TwinWorldTest, FindsTheChangeThatMarksNothing) {
    TwinWorld twin(refs, log);
    auto& pin = world.pins.Create().Set(Pin::stage, {.fields = {1, 2}});
    EXPECT_EQ(twin.Follow(world), "");
    ++world.currentTick.value;
    pin.Edit(Pin::stage)->fields[0] = 3;
    EXPECT_EQ(twin.Follow(world), "");
    ++world.currentTick.value;
    auto& fields = pin.Edit(Pin::stage)->fields;
    fields[0] = 7;
    EXPECT_THAT(twin.Follow(world), HasSubstr("fields"));
    twin.StartOver();
    EXPECT_EQ(twin.Follow(world), "");
}

}  // namespace
}  // namespace Zorva
