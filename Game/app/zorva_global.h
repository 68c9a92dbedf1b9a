#pragma once
#include <cstdint>

namespace Game {

enum class GameMode : int32_t { None, Menu, Play };

/// What the player last looked at in his journal. It opens there again.
struct JournalChoice {
    uint32_t task = 0, chapter = 1;
    uint32_t tome = 0, page = 0;  // 0: closed
};

/// What the whole client is about: until the player is online the first time, nothing.
struct ZorvaGlobal {
    GameMode mode = GameMode::None;
    JournalChoice journal;
};

}  // namespace Game
