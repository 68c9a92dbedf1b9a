#pragma once
#include "Game/Popups/player/panel.h"

namespace Game {

/// Which passes the player has, and what each opens. A pass that was just used is the one that is told.
class PassPanel : public PanelPresenter {
public:
    explicit PassPanel(PlayerPopupPresenter& owner);

    void Draw(Ui& ui) override;

protected:
    void OnAttached() override { _isNew = true; }

private:
    void DrawRow(Ui& ui, size_t row);

    PassCategory _category = PassCategory::District;
    uint32_t _tier = 0;
    bool _isNew = true;  // the row of the chosen pass has yet to be scrolled into sight
};

}  // namespace Game
