#pragma once
#include "Game/Popups/popup_presenter.h"
#include "zorva_core/spaces/spaces.h"

namespace Game {

/// Sells an offer of the bank, alone or by ten, and shows what one gets for it.
class BankItemPopupPresenter : public ZorvaPopupPresenter<> {
public:
    BankItemPopupPresenter(ZorvaAppFlow& appFlow, uint32_t position) : ZorvaPopupPresenter(appFlow), _position(position) {}

    void Draw(Ui& ui) override;

private:
    void DrawContents(Ui& ui, const Entity<BankInfo>& offer);
    void DrawBuy(Ui& ui, const Entity<BankInfo>& offer, const Term& name, ElementLook look);

    const uint32_t _position;
};

/// The popup for an offer: the daily gift has one of its own.
void ShowOffer(ZorvaAppFlow& flow, const Entity<BankInfo>& offer);

}  // namespace Game
