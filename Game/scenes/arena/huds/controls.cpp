#include "Game/scenes/arena/huds/controls.h"

#include "Game/scenes/arena/arena_scene.h"

namespace Game {

void DrawStick(Ui& ui, ArenaScenePresenter& arena) {
    auto corner = ui.At(Zone::BottomLeft, "walk");
    arena.hud.stick = ui.Stick("dpad", 34);
    arena.hud.dpad.Show(ui.IsHeld());
}

void DrawActions(Ui& ui, ArenaScenePresenter& arena) {
    auto fan = ui.Fan("actions");
    arena.hud.attack.Show(ui.Held("attack", {}, {.icon = "ui_fist"}));
    arena.hud.interact.Show(ui.Held("interact", {}, {.icon = "ui_interact"}));
}

void HideControls(ArenaScenePresenter& arena) {
    arena.hud.stick = {};
    for (HudButton* button : {&arena.hud.attack, &arena.hud.interact, &arena.hud.reload, &arena.hud.superHit, &arena.hud.dpad})
        button->Show(false);
}

}  // namespace Game
