#include "Game/scenes/arena/play/talking.h"

#include "Game/Popups/popup_manager.h"
#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/huds/dialog.h"
#include "zorva_core/spaces/user.h"

namespace Game {

using enum ArenaDialog::State;

void StartDialog(ArenaScenePresenter& arena) {
    ArenaDialog& dialog = *arena.hud.dialog;
    const auto& me = arena.world.me();
    const auto* asked = me.Get(User::dialog);
    if (asked && dialog.state() == None && !arena.flow.popup.isAnyOpened()) dialog.Start(*asked);  // a popup would cover it
    arena.arenaWorld.currentDialog = dialog.state() == Running ? dialog.shown().dialogId : 0;
    arena.arenaWorld.hasCutScene = me.Has(User::cutScene);
}

void EndDialog(ArenaScenePresenter& arena) {
    ArenaDialog& dialog = *arena.hud.dialog;
    if (dialog.state() != Finished) return;
    if (arena.arenaWorld.uiState != ArenaUIState::Battle && !arena.arenaWorld.hasCutScene) return;
    const auto& shown = dialog.shown();
    const auto* carried = arena.world.me().Get(User::dialog);
    if (carried && carried->dialogId == shown.dialogId) arena.flow.core.ops().EndDialog(shown.dialogId, shown.target);
    dialog.Flush();
}

}  // namespace Game
