#pragma once
#include "Game/Popups/player/panel.h"

namespace Game {

/// Shows videos and gives something for them, a few times. Then it has none for a while.
class TvPanel : public PanelPresenter {
public:
    using PanelPresenter::PanelPresenter;

    void Draw(Ui& ui) override;

private:
    void DrawGifts(Ui& ui);
    Async<> OnWatchClicked();

    std::optional<double> _startedAt;  // the second before the video, in which it warms up
};

}  // namespace Game
