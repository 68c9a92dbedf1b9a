#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/creation_scene.h"
#include "Game/scenes/location_screen.h"
#include "Game/scenes/menu_scene.h"
#include "Game/scenes/race/race_scene.h"
#include "Game/scenes/start_screen.h"
#include "Game/scenes/timeline_scene.h"

namespace Game {

std::shared_ptr<ILoadingScreen> MakeStartScreen(ZorvaAppFlow& flow) { return std::make_shared<StartScreenPresenter>(flow); }
std::shared_ptr<ILoadingScreen> MakeLocationScreen(ZorvaAppFlow& flow) { return std::make_shared<LocationScreenPresenter>(flow); }

std::shared_ptr<ScenePresenter> GetScenePresenter(SceneType sceneType, ZorvaAppFlow& flow) {
    switch (sceneType) {
        case SceneType::Menu: return std::make_shared<MenuScenePresenter>(flow);
        case SceneType::Arena: return std::make_shared<ArenaScenePresenter>(flow);
        case SceneType::Race: return std::make_shared<RaceScenePresenter>(flow);
        case SceneType::Timeline: return std::make_shared<TimelineScenePresenter>(flow);
        case SceneType::Creation: return std::make_shared<CreationScenePresenter>(flow);
        case SceneType::Start: break;
    }
    return nullptr;
}

}  // namespace Game
