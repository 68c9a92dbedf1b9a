#include "Game/scenes/creation_scene.h"

#include "Game/sound/sound_manager.h"

namespace Game {

void CreationScenePresenter::OnAttached() { flow.sound.SetAmbient("ambient_farm1"); }

void CreationScenePresenter::Draw(Ui& ui) {
    auto page = ui.FullPopup("creation");
    ui.Show("editor", editControls);
}

}  // namespace Game
