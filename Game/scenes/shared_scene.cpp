/*
 * Connects the stage's Ui with sound and tutorial marks while the presenter lives, and draws the
 * layers that cover a scene. The constructor sets two callbacks, the destructor empties them, and
 * Draw paints the layers in stacking order, with the locker last.
 */
#include "Game/scenes/shared_scene.h"

#include "Game/Popups/interface_locker.h"
#include "Game/Popups/popup_manager.h"
#include "Game/language/local_settings.h"
#include "Game/scenes/banners.h"
#include "Game/scenes/scene.h"
#include "Game/sound/sound_manager.h"
#include "Game/ui/notify_manager.h"
#include "Game/ui/tutor_marks.h"
#include "platform/ui/stage.h"

namespace Game {

SharedScenePresenter::SharedScenePresenter(ZorvaAppFlow& flow) : _flow(flow), _always(flow.assets) {
    for (const char* group : {"Player/", "Weapons/"}) (void)_always.LoadGroup(group);
    // Low graphics take simpleSceneDetail, otherwise the detail is 1.
    _bindings.Bind(flow.settings.graphicsChanged(),
                   [&flow] { flow.stage.sceneDetail = flow.settings.isLowGraphics() ? simpleSceneDetail : 1; });
    Ui& ui = flow.stage.Interface();
    ui.isPointedAt = [&flow](std::string_view tutor) { return flow.tutorMarks.IsPointedAt(tutor); };
    ui.onTap = [&flow](std::string_view sound, std::string_view tutor) {
        flow.sound.PlaySound(SoundName(sound));
        if (!tutor.empty()) flow.tutorMarks.OnTapped(tutor);
    };
}

SharedScenePresenter::~SharedScenePresenter() {
    Ui& ui = _flow.stage.Interface();
    // Both callbacks hold a reference to the flow and sit in the stage's Ui, so without this they
    // would outlast the presenter.
    ui.isPointedAt = nullptr;
    ui.onTap = nullptr;
}

void Draw(Ui& ui, SharedScenePresenter& scene) {
    Draw(ui, scene._flow.popup);
    Draw(ui, *scene._flow.banners);
    Draw(ui, scene._flow.notify);
    Draw(ui, scene._flow.damageVignette);
    for (const auto& screen : {scene._flow.startLoadingScreen, scene._flow.locationLoadingScreen})
        if (screen->isVisible()) ui.Show("loading", *screen);
    Draw(ui, scene._flow.locker);
}

}  // namespace Game
