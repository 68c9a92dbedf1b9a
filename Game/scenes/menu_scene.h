#pragma once
#include <string>

#include "Game/scenes/path_walker.h"
#include "Game/scenes/scene.h"
#include "platform/scene/tableau.h"

namespace Game {

/// Where players start who have been here before, and where they wait for the server.
class MenuScenePresenter : public ScenePresenter {
public:
    explicit MenuScenePresenter(ZorvaAppFlow& appFlow);
    ~MenuScenePresenter() override;

    Async<> Load(ILoadingProgress& loading) override;
    void Draw(Ui& ui) override;
    std::string_view name() const override { return "Menu"; }
    /// For support: version and account.
    std::string build() const;

private:
    void OnAttached() override;
    void PlaySecondMusicPart();
    void OnStreamerModeChanged();
    void OnPlayClicked();
    void ShowPatchnotes();

    void LiveOn(double now);

    Tableau _street;
    Body& _drone;  // of the police: it passes now and then
    PathWalker _beat;
    Mover _hovering;
    double _time;
};

}  // namespace Game
