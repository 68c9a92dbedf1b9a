#pragma once
#include "Game/Popups/popup_presenter.h"

namespace Game {

/// Tells of a voucher: for which offer it is, how much that saves and how long it is valid. It was bought or earned, or comes from the bag.
class VoucherPopupPresenter : public ZorvaPopupPresenter<> {
public:
    VoucherPopupPresenter(ZorvaAppFlow& appFlow, uint32_t position, bool fromItem);

    void Draw(Ui& ui) override;

protected:
    void OnAttached() override;

private:
    void OnShowClicked();

    const uint32_t _position;
    const bool _isFromItem;
    const int _salePercent;  // as it was told, also when the voucher runs out meanwhile
};

}  // namespace Game
