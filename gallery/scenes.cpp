#include <utility>

#include "Game/scenes/scene.h"
#include "gallery/exhibit.h"
#include "gallery/host.h"

namespace Gallery {

/// What the player sees on the way into the game.
std::vector<Exhibit> Scenes() {
    using namespace Game;
    const auto host = std::make_shared<PlayedHost>();
    const auto loading = [host](std::string name, const std::shared_ptr<ILoadingScreen>& screen) {
        (void)screen->Show();
        screen->SetProgress(0.62f);
        return Exhibit{.name = std::move(name), .draw = [host, screen](Ui& ui) { ui.Show("loading", *screen); }};
    };
    std::vector<Exhibit> all{loading("start", MakeStartScreen(host->app.flow)), loading("way", MakeLocationScreen(host->app.flow))};
    for (const SceneType type : {SceneType::Menu, SceneType::Creation, SceneType::Timeline})
        if (const auto scene = GetScenePresenter(type, host->app.flow))
            all.push_back({.name = std::string(scene->name()), .draw = [host, scene](Ui& ui) { ui.Show("scene", *scene); }});
    host->stage.Step(1);
    return all;
}

}  // namespace Gallery
