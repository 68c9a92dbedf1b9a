#pragma once
#include <deque>

#include "Game/scenes/arena/huds/arena_notify.h"
#include "Game/scenes/arena/huds/cast_menu.h"
#include "Game/scenes/arena/huds/dialog.h"
#include "Game/scenes/arena/huds/floating.h"
#include "Game/scenes/arena/huds/hud_button.h"
#include "Game/scenes/arena/huds/letterbox.h"
#include "Game/scenes/arena/huds/minimap.h"
#include "Game/scenes/arena/huds/shades.h"
#include "Game/scenes/arena/huds/status.h"
#include "Game/ui/tutor_marks.h"

namespace Game {

class ArenaScenePresenter;

/// What the HUD knows that the model does not: where the thumbs are, what is open, what still moves.
struct ArenaHud {
    explicit ArenaHud(ZorvaAppFlow& flow);

    HudButton attack, interact, reload, superHit, dpad;
    bool hadTarget = false;  // since the attack button is held
    Vec2 stick;              // where it is pushed, of length 1 at most
    CastMenu cast;
    bool areEmotionsOpen = false;

    Letterbox letterbox;
    ArenaDialog dialog;
    ArenaNotifyManager notify;
    std::deque<ShowTutorPopupType> tutorPopups;  // that wait for the HUD
    ArenaNotifications notifications;
    ArenaMinimap minimap;
    EnemyBlock enemy;
    ArenaBlockOut blockOut;
    TutorElementPresenter dpadTutor, attackTutor, fatalityTutor, superHitTutor, quickSlotTutor;
};

/// All that lies over the scene. Each element is a line or a function here, and reads what it shows from the game itself.
void DrawHud(Ui& ui, ArenaScenePresenter& arena);

}  // namespace Game
