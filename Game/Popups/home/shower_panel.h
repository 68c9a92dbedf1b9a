#pragma once
#include "Game/Popups/player/panel.h"

namespace Game {

/// Whoever wants a shower walks to it. Then the water has to get warm again, or he watches a video.
class ShowerPanel : public PanelPresenter {
public:
    using PanelPresenter::PanelPresenter;

    void Draw(Ui& ui) override;
};

}  // namespace Game
