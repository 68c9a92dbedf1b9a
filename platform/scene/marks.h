#pragma once
#include <string_view>

#include "platform/scene/solids.h"

namespace Platform {

/// What lies on the ground and tells the player something: "Mark/Use" frames what he can use, "Mark/Foe" lies around whom he attacks, and
/// "Mark/Way" points ahead. `size` is that of the thing.
void PaintMark(Solids& solids, std::string_view key, Vec3 size, float time);

}  // namespace Platform
