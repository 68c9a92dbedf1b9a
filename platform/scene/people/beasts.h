#pragma once
#include "platform/scene/figure.h"

/// Figures that are no people. They take the same stance.
namespace Platform::People {

/// Fur or steel: it trots, gallops, crouches, leaps to bite, sits, lies down and falls over.
void PaintDog(Solids& solids, bool isSteel, const Stance& stance);
/// How a dog's stride compares to that of people.
float DogStride(float pace);
/// It hangs in the air, leans into its way, and lies on the ground when it is done for.
void PaintDrone(Solids& solids, const Stance& stance);

}  // namespace Platform::People
