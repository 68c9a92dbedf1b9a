#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "Game/app/flow.h"
#include "Game/ui/presenter.h"
#include "velmora/ecs/system.h"

namespace Game {

/// Where the player is.
enum class SceneType : int32_t { Start, Menu, Arena, Race, Timeline, Creation };

/// How far a load has come.
class ILoadingProgress {
public:
    virtual ~ILoadingProgress() = default;
    /// From 0 to 1; it never goes back.
    virtual void SetProgress(float newProgress) = 0;
    /// The next part of the load ends at `maxProgress`, towards which the bar creeps by `speed` each second.
    virtual void SetStage(float maxProgress, float speed) = 0;
};

/// What covers the change from one scene to the next. The app has two for its whole life: the start screen, and the one that tells of the
/// place to which the player goes.
class ILoadingScreen : public ZorvaPresenter, public ILoadingProgress {
public:
    /// As the first picture of the app.
    virtual void ShowImmediate() = 0;
    virtual Async<> Show() = 0;
    virtual Async<> Hide() = 0;
    /// It is drawn as long as there is something to see of it.
    virtual bool isVisible() const = 0;
};

/// One of the places in which the player is: the menu, the arena, a ride. One is there at a time; it is made for a single visit, and all
/// that it holds, its operations, bindings, models and music, ends with it.
///
/// `Draw` shows the scene, and its HUD over it. Popups, toasts and loading screens are drawn by others above it.
class ScenePresenter : public ZorvaPresenter {
public:
    explicit ScenePresenter(ZorvaAppFlow& appFlow) : flow(appFlow) {}

    /// Makes ready what the scene shows. It is drawn, and its systems run, once this is done.
    virtual Async<> Load(ILoadingProgress& loading) = 0;
    /// "Menu", as the log and saved pictures call it.
    virtual std::string_view name() const = 0;
    /// A scene that has lost what it shows leads back to the menu.
    virtual bool isValid() const { return true; }
    /// The back key closes what is open in the scene. False if nothing is.
    virtual bool OnBackClicked() { return false; }
    /// The app was away for a while.
    virtual void OnResumed() {}

    // The scene's own systems, to which it adds when it loads. They run in the order in which a frame and its ticks go:
    const std::shared_ptr<CompoundSystem> updateSystem = std::make_shared<CompoundSystem>();  // once a frame
    const std::shared_ptr<CompoundSystem> beforeSystem = std::make_shared<CompoundSystem>();  // in a tick, before the rules
    const std::shared_ptr<CompoundSystem> clientSystem = std::make_shared<CompoundSystem>();  // in a tick, after the rules
    const std::shared_ptr<CompoundSystem> serverSystem = std::make_shared<CompoundSystem>();  // when news of the server arrive

    // Elements of the HUD that the keyboard plays with, by their paths: see `Window`.
    std::map<std::string, std::string, std::less<>> keys;
    std::string stick;

protected:
    ZorvaAppFlow& flow;
};

/// Null for a scene that is not built yet.
std::shared_ptr<ScenePresenter> GetScenePresenter(SceneType sceneType, ZorvaAppFlow& flow);

}  // namespace Game
