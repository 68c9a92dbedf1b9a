#pragma once
#include "Game/assets/pool.h"

namespace Game {

/// Begins an effect on a thing, with which it goes; `place` is seen from there. It ends with what comes back.
[[nodiscard]] PooledReference AttachEffect(Body& to, std::string key, Vec3 place = {});
/// The same for one that ends by itself.
Body& FlashEffect(Body& at, std::string_view key, Vec3 place = {}, uint32_t seed = 0, float turn = 0);

/// Effects on a thing grow older and come to their end.
void AgeEffects(Body& of, float seconds);

}  // namespace Game
