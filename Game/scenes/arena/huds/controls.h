#pragma once
#include "Game/names.h"
#include "Game/scenes/arena/huds/cast_menu.h"
#include "Game/scenes/arena/huds/hud_button.h"
#include "velmora/geometry/point.h"

namespace Game {

class ArenaScenePresenter;

struct HudControls {
    HudButton attack, interact, reload, superHit, dpad;
    bool hadTarget = false;  // since the attack button is held
    Vec2 stick;              // where it is pushed, of length 1 at most
    CastMenu cast;
    bool areEmotionsOpen = false;
};

/// What the buttons of the pages take in the upper right corner.
inline constexpr Vec2 pagesCorner{350, 225};

/// For the left thumb: where the player goes.
void DrawStick(Ui& ui, ArenaScenePresenter& arena);
/// For the right one: what he does, the most frequent first.
void DrawActions(Ui& ui, ArenaScenePresenter& arena);
/// Lets go of all of them.
void HideControls(ArenaScenePresenter& arena);
/// Where a thumb or a corner of the screen would hide that place, the nearest one beside them. What is so many units wide to both sides
/// keeps clear of them, too.
Vec2 AsideOfControls(const Ui& ui, Vec2 at, float half = 0);

}  // namespace Game
