#pragma once
#include <span>
#include <vector>

#include "Game/Popups/player/panel.h"
#include "Game/Popups/shops/shop_choice.h"
#include "Game/items/tooltip_builder.h"
#include "zorva_core/rules/economy/sellers.h"

namespace Game {

/// Something on a shelf. What is sold keeps its place, and its stack is empty.
struct Ware {
    Trade::Order order;
    InventoryStack stack = {};
    Price price = {};
    TipContext tip = TipContext::ReadOnly();
};

/// A page where the player buys things: he chooses one, sees what it costs and buys it. Whether he can is up to the rule that sells it, and
/// so is what he is told if not.
class SellerPanel : public PanelPresenter {
public:
    explicit SellerPanel(PlayerPopupPresenter& owner) : PanelPresenter(owner), _chosen(owner.Common<ShopChoice>().order) {}

protected:
    /// Each time he says one of three things.
    static uint32_t PickSpeech();
    /// Who sells, by his face or an icon, what he is called, and what he says. About what is chosen he has more to tell.
    void DrawKeeper(Ui& ui, std::string_view face, const Label& name, const Label& speech, const Ware* chosen);
    void DrawWares(Ui& ui, Id id, std::span<const Ware> wares);
    void DrawWare(Ui& ui, Id id, const Ware& ware);
    /// The one that the player has chosen on these shelves; none while he is busy with his bag.
    const Ware* FindChosen(std::span<const Ware> wares) const;
    void DrawBuyButton(Ui& ui, const Term& text, const Ware* chosen, uint32_t count = 1);

private:
    std::optional<Trade::Order>& _chosen;
};

}  // namespace Game
