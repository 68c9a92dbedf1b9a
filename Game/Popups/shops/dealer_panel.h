#pragma once
#include "Game/Popups/shops/seller_panel.h"

namespace Game {

/// Archangel sells a few things for tokens.
class DealerPanel : public SellerPanel {
public:
    explicit DealerPanel(PlayerPopupPresenter& owner);

    void Draw(Ui& ui) override;

protected:
    void OnAttached() override;

private:
    const std::string _speech;
    std::vector<Ware> _wares;
};

}  // namespace Game
