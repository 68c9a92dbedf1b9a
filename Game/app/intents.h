#pragma once

namespace Game {

/// What is wished and cannot be done at once. Whoever fulfils a wish takes it back; one that is wished again is still one.
struct IntentSpace {
    bool getDay5Reward = false;  // the player came by the reminder that promised it
};

}  // namespace Game
