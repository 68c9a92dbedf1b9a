#pragma once
#include "Game/scenes/scene.h"

namespace Game {

/// A load that nobody watches.
struct NoLoading : ILoadingProgress {
    void SetProgress(float) override {}
    void SetStage(float, float) override {}
};

}  // namespace Game
