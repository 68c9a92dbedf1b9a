#pragma once
#include "Game/Popups/shops/seller_panel.h"

namespace Game {

/// A shop whose goods change: weapons, clothes, and what travelling traders have. Behind the counter may lie something special, which is
/// another one's counter.
class ShopPanel : public SellerPanel {
public:
    explicit ShopPanel(PlayerPopupPresenter& owner);

    void Draw(Ui& ui) override;

protected:
    void OnAttached() override;

private:
    /// What lies behind this counter, if anything ever does.
    const Entity<Field>& special() const;
    void AddWares(const Entity<Field>& counter);
    void DrawSpecial(Ui& ui, std::span<const Ware> wares);
    void DrawRollButton(Ui& ui);

    const uint32_t _speech;
    std::vector<Ware> _wares;  // the special ones last
};

}  // namespace Game
