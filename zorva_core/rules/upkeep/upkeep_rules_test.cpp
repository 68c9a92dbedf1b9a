#include "zorva_core/rules/upkeep/upkeep_rules.h"
#include "zorva_core/rules/rules_test.h"
#include "zorva_core/spaces/bench_info.h"
#include "zorva_core/spaces/location.h"
#include "zorva_core/spaces/market.h"
#include "zorva_core/spaces/pin.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/task.h"

namespace Zorva {
namespace {

using UpkeepTest = RulesTest;

TEST_F(UpkeepTest, NewPlacesShowWhenTheyAreOpen) {
    enum { Home = 1, District, Farm, Arena, Dev, Nameless };
    refs.pins.Ensure(Home).Set(PinInfo::category, {MapPinType::Home});
    refs.pins.Ensure(District).Ensure(PinInfo::district);
    refs.pins.Ensure(Farm).Set(PinInfo::category, {MapPinType::Farm});
    refs.pins.Ensure(Arena).Set(PinInfo::category, {MapPinType::Arena});
    refs.pins.Ensure(Dev).Set(PinInfo::category, {MapPinType::Arena}).Set(PinInfo::dev, true);
    refs.pins.Ensure(Nameless);
    const auto shown = [&](ZorvaEnviroment enviroment, bool isTutorCompleted) {
        world.pins.Clear();
        world.tasks.Ensure(3).Set(Task::completed, isTutorCompleted);
        UpkeepRules::CreatePins(world, enviroment);
        std::string ids;
        for (const auto& pin : world.pins)
            if (!pin.Has(Pin::hidden)) ids += std::to_string(pin.Id());
        return ids;
    };
    EXPECT_EQ(shown(ZorvaEnviroment::Staging, false), "125");
    EXPECT_EQ(shown(ZorvaEnviroment::Production, true), "123");
    EXPECT_FALSE(world.pins[Dev]);

    for (const uint32_t pin : {District, Farm}) world.pins[pin].Set(Pin::hidden, true);
    UpkeepRules::CreatePins(world, ZorvaEnviroment::Production);  // what is there stays as it is, save the districts
    EXPECT_FALSE(world.pins[District].Has(Pin::hidden));
    EXPECT_TRUE(world.pins[Farm].Has(Pin::hidden));
}

TEST_F(UpkeepTest, TheMarketOnlyGrows) {
    for (const auto& [has, had, now] : {std::array{3u, 5u, 5u}, {8u, 5u, 8u}, {0u, 0u, 0u}}) {
        refs.benches.Ensure(7).Set(BenchInfo::count, {.has = has});
        world.market.Ensure(7).Set(Market::count, {had});
        UpkeepRules::GrowMarket(world);
        EXPECT_EQ(world.market[7][Market::count].val, now);
    }
}

TEST_F(UpkeepTest, TensionAndRidesEndAtTheirTick) {
    refs.pins.Ensure(2).Ensure(PinInfo::district).Ensure(PinInfo::tension);
    auto& pin = world.pins.Ensure(2).Set(Pin::tension, {3}).Set(Pin::tensionDecrease, {{500}});
    me.Set(User::ride, {.startedTick = {480}, .duration = 20});
    for (world.currentTick = {499}; world.currentTick <= Tick{500}; ++world.currentTick.value) {
        UpkeepRules::DecreaseTension(world);
        UpkeepRules::EndRide(world);
        const bool isOver = world.currentTick == Tick{500};
        EXPECT_EQ(pin[Pin::tension].value, isOver ? 0 : 3);
        EXPECT_EQ(pin.Has(Pin::tensionDecrease), !isOver);
        EXPECT_EQ(me.Has(User::ride), !isOver);
    }
}

TEST_F(UpkeepTest, PlacesGoOnceThePlayerHasLeft) {
    refs.fields.Ensure(1);
    for (uint32_t id = 1; id <= 3; ++id) {
        world.pins.Ensure(id).Set(Pin::stage, {{9, id}}).Set(Pin::inactive, true);
        world.locations.Ensure(id).Set(Location::info, {1}).Set(Location::pin, {.pinId = id, .stage = 1}).Set(Location::expired, id != 3);
    }
    me.Set(User::location, {.pin = 2, .field = 2});
    UpkeepRules::HideInactivePins(world);
    UpkeepRules::DisposeExpiredLocations(world);
    for (const uint32_t id : {1u, 2u, 3u}) {
        EXPECT_EQ(world.pins[id].Has(Pin::inactive), id == 2);
        EXPECT_EQ(world.pins[id].Has(Pin::hidden), id != 2);
        EXPECT_EQ(bool(world.locations[id]), id != 1);
        EXPECT_EQ(world.pins[id][Pin::stage].fields, (std::vector{9u, id == 1 ? 0 : id}));
    }
}

}  // namespace
}  // namespace Zorva
