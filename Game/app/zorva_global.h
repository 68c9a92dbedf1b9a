#pragma once
#include <cstdint>

namespace Game {

enum class GameMode : int32_t { None, Menu, Play };

/// What the whole client is about: until the player is online the first time, nothing.
struct ZorvaGlobal {
    GameMode mode = GameMode::None;
};

}  // namespace Game
