#pragma once
#include "Game/app/flow.h"
#include "Game/names.h"
#include "platform/services/assets.h"

namespace Game {

/// What lies over every scene, from the bottom up: toasts of the arena, popups, toasts of screens, the lock, important popups. It also lets
/// every tap be heard, and elements pulse at which a tutorial points.
class SharedScenePresenter {
public:
    explicit SharedScenePresenter(ZorvaAppFlow& flow);
    SharedScenePresenter(const SharedScenePresenter&) = delete;
    ~SharedScenePresenter();

private:
    friend void Draw(Ui& ui, SharedScenePresenter& scene);
    ZorvaAppFlow& _flow;
    Platform::AssetLoader _always;  // the models that every scene needs
    Velmora::QXSignalBinder _bindings;
};
void Draw(Ui& ui, SharedScenePresenter& scene);

}  // namespace Game
