#include <algorithm>

#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/race/race_scene.h"
#include "Game/scenes/scene.h"
#include "platform/ui/stage.h"

namespace Game {
namespace {

/// A bar on a black screen.
class PlainLoadingScreen : public ILoadingScreen {
public:
    void ShowImmediate() override {
        if (!_isVisible) _progress = 0;
        _isVisible = true;
    }
    Async<> Show() override {
        ShowImmediate();
        return {};
    }
    Async<> Hide() override {
        _isVisible = false;
        return {};
    }
    bool isVisible() const override { return _isVisible; }
    void SetProgress(float newProgress) override { _progress = std::max(_progress, newProgress); }
    void SetStage(float maxProgress, float /*speed*/) override { SetProgress(maxProgress / 2); }

    void Draw(Ui& ui) override {
        auto layer = ui.Layer(ScreenLayer::Loading, "loading");
        ui.Cover("back", {0, 0, 0, 1}, true);
        auto foot = ui.At(Zone::Bottom);
        ui.Bar("progress", {_progress});
    }

private:
    bool _isVisible = false;
    float _progress = 0;
};

}  // namespace

std::shared_ptr<ILoadingScreen> MakeStartScreen(ZorvaAppFlow& /*flow*/) { return std::make_shared<PlainLoadingScreen>(); }
std::shared_ptr<ILoadingScreen> MakeLocationScreen(ZorvaAppFlow& /*flow*/) { return std::make_shared<PlainLoadingScreen>(); }

std::shared_ptr<ScenePresenter> GetScenePresenter(SceneType sceneType, ZorvaAppFlow& flow) {
    switch (sceneType) {
        case SceneType::Arena: return std::make_shared<ArenaScenePresenter>(flow);
        case SceneType::Race: return std::make_shared<RaceScenePresenter>(flow);
        case SceneType::Menu:
        case SceneType::Timeline:
        case SceneType::Creation:
        case SceneType::Start: break;
    }
    return nullptr;
}

}  // namespace Game
