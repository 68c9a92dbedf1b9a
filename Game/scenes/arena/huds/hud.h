#pragma once
#include "Game/scenes/arena/huds/arena_notify.h"
#include "Game/scenes/arena/huds/hud_button.h"
#include "Game/scenes/arena/huds/letterbox.h"

namespace Game {

class ArenaScenePresenter;

/// What the HUD knows that the model does not: where the thumbs are, what is open, what still moves.
struct ArenaHud {
    explicit ArenaHud(ZorvaAppFlow& flow) : notify(flow.notify) {}

    HudButton attack, interact, reload, superHit, dpad;
    Vec2 stick;  // where it is pushed, of length 1 at most

    Letterbox letterbox;
    ArenaNotifyManager notify;
};

/// All that lies over the scene. Each element is a line or a function here, and reads what it shows from the game itself.
void DrawHud(Ui& ui, ArenaScenePresenter& arena);

}  // namespace Game
