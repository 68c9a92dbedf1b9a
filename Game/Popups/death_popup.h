#pragma once
#include <vector>

#include "Game/Popups/popup_presenter.h"
#include "zorva_core/items/inventory.h"

namespace Game {

/// The player is dead. It shows what that costs, and he chooses: to get up on the spot for a price, or to wake up at home without his
/// things.
class DeathPopupPresenter : public ZorvaPopupPresenter<> {
public:
    explicit DeathPopupPresenter(ZorvaAppFlow& appFlow);

    void Draw(Ui& ui) override;

    PopupAnimationName animType() const override { return PopupAnimationName::Slow; }
    bool isLikeScene() const override { return true; }

    void OnReviveClicked();
    void OnWakeUpClicked();

protected:
    void OnAttached() override;

private:
    void DrawLoss(Ui& ui);
    void CollectLoss(const Inventory& inventory);

    /// Weapons and armour one by one, and how many there are of each other thing.
    std::vector<InventoryStack> _durableStacks, _stacks;
    bool _canRevive = false, _isFree = false, _isDone = false;
    uint32_t _revivePrice = 0;  // in coins
};

}  // namespace Game
