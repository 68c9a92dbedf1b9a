#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

/// From place to place on the city map. Who sets out is at his destination at once, as far as the rules go: the ride only delays his
/// coming in.
namespace Zorva {
namespace MapExtensions {

/// In ticks. From or to a place that is not on the map it is always the same way.
uint32_t GetTravelDurationTo(const ZorvaWorld& world, uint32_t fromPin, uint32_t toPin);
/// In creds, for the whole way.
uint32_t GetTravelSkipPrice(const ZorvaWorld& world, uint32_t fromPin, uint32_t toPin);

bool IsPinOpen(const ZorvaWorld& world, uint32_t pinId);
/// Whether it is another place, open, and with a field to come into: a district as such has none.
bool CanRideTo(const ZorvaWorld& world, uint32_t pinId);
/// The same for one of the ways to get there, with its price.
bool CanRideTo(const ZorvaWorld& world, uint32_t pinId, RideMode mode);

/// For who has asked first, and for stories. They raise an error, and nobody sets out, when there is nothing at the destination.
void UncheckedRideTo(ZorvaWorld& world, uint32_t pinId);
/// Takes no time, and ends a ride that is under way.
void UncheckedPassTo(ZorvaWorld& world, uint32_t pinId, uint32_t credsPrice);

void Ride(ZorvaWorld& world, const Input::Ride& command);
/// Ends the ride: by driving it once most of it is done, or at any time for creds.
void Arrive(ZorvaWorld& world, const Input::Arrive& command);
/// A ride leaves time to rob other cars.
void HackCar(ZorvaWorld& world);
/// What is in one of them.
uint32_t DrawHackedCreds(ZorvaWorld& world);

}  // namespace MapExtensions

namespace RideExtensions {

/// Some rides belong to the story, and are to be seen to their end.
bool IsRideSkipBlocked(const ZorvaWorld& world);
/// For new players.
bool IsFreeRideAvailable(const ZorvaWorld& world);

}  // namespace RideExtensions
}  // namespace Zorva
