#include "Game/scenes/race/racer_systems.h"

namespace Game {
namespace {

constexpr Rule<RacerWorld> rules[] = {
    {"CarRemoveSystem", EachTick<RemoveCars>},
    {"CarSpawnSystem", EachTick<SpawnCars>},
    {"InputSystem", EachTick<ReadControls>},
    {"EnterAutoModeSystem", EachTick<EnterAutoMode>},
    {"CarInFrontDetectionSystem", EachTick<FindCarInFront>},
    {"NearCarDetectionSystem", EachTick<HearNearCars>},
    {"BreakSystem", EachTick<BreakCars>},
    {"LaneChangeSystem", EachTick<ChangeLanes>},
    {"CarArrivalStartSystem", AtStart<BeginRide>},
    {"CarArrivalSystem", EachTick<Arrive>},
    {"CarMovementSystem", EachTick<MoveCars>},
    {"CarBreakSignalsVisibilitySystem", EachTick<ShowBreakSignals>},
    {"SpeedEffectSystem", EachTick<WidenView>},
    {"HintStartSystem", AtStart<BeginHints>},
    {"HintSystem", EachTick<ShowHints>},
    {"HackMarkEnabledSystem", EachTick<FindHackableCars>},
    {"HackSystem", EachTick<HackCar>},
};

}  // namespace

RacerSystems::RacerSystems(RacerWorld& world, IQXLogger& logger)
    : _world(world), _rules(std::span(rules), world, ZorvaEnviroment::Local, logger) {
    _rules.Startup();
}

void RacerSystems::Execute(float seconds) {
    _world.seconds = seconds;
    _world.time += double(seconds);
    _world.sounds.clear();
    _world.vibrations = 0;
    _world.hasArrived = _world.hasHacked = false;
    _rules.Execute();
}

}  // namespace Game
