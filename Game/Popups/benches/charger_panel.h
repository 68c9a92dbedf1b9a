#pragma once
#include "Game/Popups/player/panel.h"

namespace Game {

/// A bench that loads the player's arm, and then itself again. Who finds it empty can watch a video.
class ChargerPanel : public PanelPresenter {
public:
    using PanelPresenter::PanelPresenter;

    void Draw(Ui& ui) override;

private:
    bool CanWatch(CanChargeResult answer) const;
    void OnChargeClicked();
};

}  // namespace Game
