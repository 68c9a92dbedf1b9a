#include "Game/scenes/scene.h"

namespace Game {

std::shared_ptr<ScenePresenter> GetScenePresenter(SceneType sceneType, ZorvaAppFlow& /*flow*/) {
    switch (sceneType) {
        case SceneType::Menu:
        case SceneType::Arena:
        case SceneType::Race:
        case SceneType::Timeline:
        case SceneType::Creation:
        case SceneType::Start: break;
    }
    return nullptr;
}

}  // namespace Game
