#pragma once
#include "Game/scenes/race/racer_world.h"

/// What happens in a frame of the drive. `racer_systems.cpp` lists it in its order.
namespace Game {

// The player's car.
void ReadControls(RacerWorld& world);
void EnterAutoMode(RacerWorld& world);
void ChangeLanes(RacerWorld& world);
void BeginRide(RacerWorld& world);
void Arrive(RacerWorld& world);

// All cars.
void MoveCars(RacerWorld& world);
void RemoveCars(RacerWorld& world);
void SpawnCars(RacerWorld& world);
void FindCarInFront(RacerWorld& world);
void HearNearCars(RacerWorld& world);
void BreakCars(RacerWorld& world);
void ShowBreakSignals(RacerWorld& world);

// Robbing other cars.
void FindHackableCars(RacerWorld& world);
void HackCar(RacerWorld& world);

// What is seen and read.
void WidenView(RacerWorld& world);
void BeginHints(RacerWorld& world);
void ShowHints(RacerWorld& world);

}  // namespace Game
