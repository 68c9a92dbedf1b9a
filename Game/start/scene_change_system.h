#pragma once
#include <cstdint>
#include <functional>
#include <memory>

#include "Game/scenes/scene.h"
#include "velmora/tasks/async_owner.h"

namespace Game {

/// Brings the player to the scene that he belongs in: the menu, or wherever his own state puts him. One change runs at a time, behind a
/// loading screen.
class SceneChangeSystem : public ISystem, public AsyncOwner {
public:
    explicit SceneChangeSystem(ZorvaAppFlow& flow) : _flow(flow) {}

    void Execute() override;
    void Cleanup() override;

    /// Where scenes come from.
    std::function<std::shared_ptr<ScenePresenter>(SceneType)> makeScene = [this](SceneType type) { return GetScenePresenter(type, _flow); };

private:
    void ChooseInPlay();
    void EnterField();
    Async<> SwitchTo(SceneType type);
    Async<bool> TryLoad(SceneType type, ILoadingScreen& screen);
    Async<> Load(SceneType type, std::shared_ptr<ScenePresenter> next, ILoadingScreen& screen);
    Async<> PassTick();
    void PlugIn(ScenePresenter* scene);

    ZorvaAppFlow& _flow;
    SceneType _sceneType = SceneType::Start;
    uint32_t _currentField = 0;  // that was entered last; 0 for none
    uint32_t _currentAgent = 0;  // as whom
    bool _isLoading = false;
};

}  // namespace Game
