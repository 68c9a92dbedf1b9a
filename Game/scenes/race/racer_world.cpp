#include "Game/scenes/race/racer_world.h"

#include <algorithm>
#include <cmath>

#include "zorva_core/spaces/user.h"

namespace Game {

float RacerConstants::GasAcceleration(uint32_t carTier) { return carTier == 2 ? 5.56f : carTier == 400 ? 3.5f : 4.63f; }
float RacerConstants::MaxSpeed(uint32_t carTier) { return carTier == 2 ? 62.585445f : carTier == 400 ? 44.703888f : 53.64467f; }

/// A car between two lanes belongs to the nearer one; half way it is the even one of those counted from the fourth.
int RacerUtils::PositionToLane(float xPos) { return int(std::nearbyint((xPos - 2) / RacerConstants::LaneWidth)) + 4; }

RacerWorld::RacerWorld(const ZorvaWorld& world, uint32_t tier, IQXRandom& source) : model(world), random(source), carTier(tier) {
    cars.reserve(100);
    Car& car = CreateCar(-1, 5);
    car.model = tier > 1 ? "RacerCar_02" : "RacerCar_01";  // whoever steals a car gets such a one, badly kept
    carrot = car.position;
}

Car* RacerWorld::Find(uint32_t id) {
    const auto found = std::ranges::lower_bound(cars, id, {}, &Car::id);
    return id && found != cars.end() && found->id == id ? &*found : nullptr;
}

Car& RacerWorld::CreateCar(float posY, int lane) {
    return cars.emplace_back(Car{.id = ++_lastId,
                                 .lane = lane,
                                 .position = {RacerUtils::LaneToPosition(lane), posY},
                                 .direction = lane < 4 ? CarDirection::Oncoming : CarDirection::Following});
}

}  // namespace Game
