#pragma once
#include <string_view>

#include "platform/scene/solids.h"

namespace Platform {

/// What a weapon leaves in the air and on whom it hits. Each style has a picture of its own: "Fx/Shot_Rifle" runs ahead from the muzzle,
/// "Fx/Hit_Bat" looks the way of the blow.
struct Flare {
    std::string_view key;
    float life;
    Rgba light;
    float reach, power;  // of what it throws around
};
/// Null for any other effect.
const Flare* FindFlare(std::string_view name);
/// `reach` is how far a shot flies.
void PaintFlare(Solids& solids, std::string_view name, uint32_t seed, float age, float reach);

}  // namespace Platform
