#pragma once
#include "Game/Popups/player/panel.h"
#include "Game/ui/reel.h"

namespace Game {

/// A machine that drops one of its things into the tray, whichever chance picks. The prize is there as soon as the try counts, but nobody
/// sees it before the light has stopped on it.
class VendingPanel : public PanelPresenter {
public:
    explicit VendingPanel(PlayerPopupPresenter& owner);

    void Draw(Ui& ui) override;

private:
    InventorySlot tray() const { return {thing(), Field::equipment, 0}; }
    void DrawTray(Ui& ui);
    void DrawTryButton(Ui& ui);
    Async<> Try();

    bool _isTrying = false;  // until the prize is shown; the machine is seen as it was before
    std::vector<InventoryStack> _goods;
    Field::Vending _state;
    Reel _reel{flow.stage};
};

}  // namespace Game
