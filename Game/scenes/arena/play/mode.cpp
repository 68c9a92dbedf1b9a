#include "Game/scenes/arena/play/mode.h"

#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/arena/huds/arena_notify.h"
#include "Game/scenes/banners.h"
#include "Game/ui/letterbox.h"
#include "platform/ui/stage.h"

namespace Game {

void ShowToasts(ArenaScenePresenter& arena) {
    const bool isThere = arena.flow.stage.Interface().Pinned(ScreenPinName::ArenaNotifyPin).has_value();  // a frame later than the HUD
    if (isThere && !arena.flow.banners->isShowing()) arena.hud.notify->ShowNext(arena.arenaWorld);
}

void ChangeMode(ArenaScenePresenter& arena) {
    ArenaWorld& world = arena.arenaWorld;
    Letterbox& bars = *arena.hud.letterbox;
    const double now = arena.flow.stage.Time();
    const bool canPlay = !world.hasDialog() && !world.hasCutScene && !world.hasCameraTarget() && !world.isDead;
    switch (world.uiState) {
        case ArenaUIState::Battle:
            if (canPlay) return;
            bars.Show(now);
            return world.SetUIState(ArenaUIState::Motion);
        case ArenaUIState::Dialog:
            if (!canPlay) return;
            bars.Hide(now);
            return world.SetUIState(ArenaUIState::Motion);
        case ArenaUIState::Motion:
            if (bars.isHideFinished(now)) return world.SetUIState(ArenaUIState::Battle);
            if (bars.isShowFinished(now)) return world.SetUIState(ArenaUIState::Dialog);
    }
}

}  // namespace Game
