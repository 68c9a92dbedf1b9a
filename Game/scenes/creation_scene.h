#pragma once
#include "Game/scenes/player_editor.h"
#include "Game/scenes/scene.h"

namespace Game {

/// Where a new player says who he is. The scene goes on by itself once he is somebody.
class CreationScenePresenter : public ScenePresenter {
public:
    explicit CreationScenePresenter(ZorvaAppFlow& appFlow) : ScenePresenter(appFlow), editControls(appFlow, true, [] {}) {}

    Async<> Load(ILoadingProgress&) override { return {}; }
    void Draw(Ui& ui) override;
    std::string_view name() const override { return "Creation"; }

    EditControlsPresenter editControls;

private:
    void OnAttached() override;
};

}  // namespace Game
