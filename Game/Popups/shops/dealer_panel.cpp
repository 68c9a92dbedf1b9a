#include "Game/Popups/shops/dealer_panel.h"

#include <algorithm>

#include "Game/language/term_keys.h"
#include "Game/sound/sound_manager.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/refs_world.h"

namespace Game {

DealerPanel::DealerPanel(PlayerPopupPresenter& owner) : SellerPanel(owner), _speech(GetDealerSpeechTerm(PickSpeech())) {
    constexpr size_t most = 15;
    for (const auto& [item, sale] : world.refs.items.With(ItemInfo::dealerShop)) {
        if (_wares.size() == most) break;
        _wares.push_back({.order = {Seller::Dealer, thing().Id(), item.Id()},
                          .stack = {.itemId = int16_t(item.Id()), .count = 1, .color = sale.color},
                          .price = {.tokens = sale.price}});
    }
    std::ranges::stable_sort(_wares, {}, [this](const Ware& ware) { return world.refs.ItemOf(ware.stack)[ItemInfo::dealerShop].order; });
}

void DealerPanel::OnAttached() { flow.sound.PlaySound("shop_enter"); }

void DealerPanel::Draw(Ui& ui) {
    const Ware* chosen = FindChosen(_wares);
    DrawKeeper(ui, "archangel_calm", Tr("mob.archangel"), TrKey(_speech), chosen);
    ui.Text("tokens", world.me()[User::money].tokens, {.colour = Colour::Warm, .icon = "ui_tops"});
    DrawWares(ui, "wares", _wares);
    auto buttons = ui.Buttons();
    DrawBuyButton(ui, Tr("ui.shop.buy"), chosen);
}

}  // namespace Game
