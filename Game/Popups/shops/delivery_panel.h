#pragma once
#include "Game/Popups/shops/seller_panel.h"

namespace Game {

/// A kitchen, a pharmacy and the like, which always have the same things, by kind.
class DeliveryPanel : public SellerPanel {
public:
    DeliveryPanel(PlayerPopupPresenter& owner, Seller seller);

    void Draw(Ui& ui) override;

protected:
    void OnAttached() override;

private:
    const Seller _seller;
    std::vector<Ware> _wares;  // those of a kind together
};

}  // namespace Game
