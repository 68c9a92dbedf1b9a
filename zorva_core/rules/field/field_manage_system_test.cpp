#include "zorva_core/rules/field/field_manage_system.h"
#include <gmock/gmock.h>
#include "velmora/errors.h"
#include "zorva_core/rules/field_rule.h"
#include "zorva_core/rules/field_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/world/test_world.h"

namespace Zorva {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::vector<std::string> steps;

struct Visit : ISystem {
    explicit Visit(Arena& field) : field(field) {}
    void Startup() override { steps.push_back("come"); }
    void Cleanup() override { steps.push_back("leave " + std::to_string(field.Count())); }
    Arena& field;
};
std::shared_ptr<ISystem> CannotBeMade(Arena&, ZorvaEnviroment) { throw InvalidOperationError("broken"); }
void CannotStart(Arena&) { throw InvalidOperationError("stuck"); }
void Joke(Arena&) { steps.push_back("joke"); }
bool IsHome(Arena& field) { return field.info.Has(FieldInfo::home); }
void BeAtHome(Arena&) { steps.push_back("home"); }

constexpr Rule<Arena> rules[] = {
    {"BrokenSystem", CannotBeMade},
    {"StuckSystem", AtStart<CannotStart>},
    {"VisitSystem", Make<Visit>},
    {"JokeCommandSystem", OnFieldCommand<Input::joke, Joke>},
    {"HomeSystem", EachTick<BeAtHome>, IsHome},
};

struct FieldManageSystemTest : TestWorld {
    FieldManageSystem system{world, ZorvaEnviroment::Local, rules};
    Entity<PinInfo>& place = refs.pins.Ensure(4);
    Entity<Pin>& pin = world.pins.Ensure(4);

    FieldManageSystemTest() {
        refs.fields.Ensure(7).Set(FieldInfo::size, {20, 20}).Ensure(FieldInfo::disposable);
        refs.fields.Ensure(8).Set(FieldInfo::size, {20, 20});
        refs.mobs.Ensure(1);
        world.pins.Ensure(ZorvaWorld::homePinId).Set(Pin::stage, {{ZorvaWorld::homeFieldId}});
        world.locations.Ensure(ZorvaWorld::homeFieldId).Set(Location::info, {ZorvaWorld::homeFieldInfoId});
    }
    std::vector<std::string> Tick() {
        steps.clear();
        ++world.currentTick.value;
        world.input().Ensure(Input::joke);
        system.Execute();
        return steps;
    }
};

TEST_F(FieldManageSystemTest, EachVisitHasRulesOfItsOwn) {
    system.Startup();
    MapExtensions::SwitchLocationHome(world);
    EXPECT_THAT(Tick(), ElementsAre("come", "home"));  // nobody jokes who is not ready
    world.MyAgent().Set(Field::presence, {PlayerStatus::Active});
    EXPECT_THAT(Tick(), ElementsAre("joke", "home"));
    EXPECT_THAT(log.errors, ElementsAre(HasSubstr("BrokenSystem failed with"), HasSubstr("StuckSystem failed with")));

    auto& yard = MapExtensions::CreateLocation(world, 7, place, 0);
    auto& lasting = MapExtensions::CreateLocation(world, 8, place, 1);
    const uint32_t yardId = yard.Id();
    pin.Set(Pin::stage, {{0, 999, lasting.Id(), yardId}});
    MapExtensions::SetLocation(world, pin, yard, 3);
    EXPECT_THAT(Tick(), ElementsAre(HasSubstr("leave "), "come"));

    // A journey destroys the field, and the new one gets its id: the old rules find nobody, the new ones start.
    yard.Destroy();
    ++world.currentTick.value;
    auto& next = MapExtensions::CreateLocation(world, 7, place, 0);
    ASSERT_EQ(next.Id(), yardId);
    MapExtensions::SetLocation(world, pin, next, 3);
    EXPECT_THAT(Tick(), ElementsAre("leave 0", "come"));

    MapExtensions::SwitchLocationHome(world);
    Tick();
    EXPECT_THAT(pin[Pin::stage].fields, ElementsAre(0, 0, lasting.Id(), 0));
    EXPECT_FALSE(next);
    EXPECT_TRUE(lasting);
    system.Cleanup();
    EXPECT_EQ(steps.back().substr(0, 5), "leave");
}

/// The real list can be made and run where there is next to nothing, and cleans up where there is nothing any more.
TEST_F(FieldManageSystemTest, TheGamesOwnRulesRunInAnEmptyField) {
    refs.fields[7].Set(FieldInfo::behaviour, {LocationRoutine::Downtown});
    auto& yard = MapExtensions::CreateLocation(world, 7, place, 0);
    yard.Edit(Location::field).Create().Set(Field::placement, {3, 3, 0}).Set(Field::obstacle, {1, 1, Shape::Square, NavGridMask::Tall});
    MapExtensions::SetLocation(world, pin, yard, 0);
    FieldManageSystem game(world, ZorvaEnviroment::Local);
    game.Startup();
    game.Execute();
    yard.Destroy();
    MapExtensions::SwitchLocationHome(world);
    game.Execute();
    game.Cleanup();
    EXPECT_THAT(log.errors, IsEmpty());
}

}  // namespace
}  // namespace Zorva
