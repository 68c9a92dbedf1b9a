#pragma once
#include <vector>

#include "Game/Popups/popup_presenter.h"
#include "Game/ui/reel.h"
#include "zorva_core/items/inventory_stack.h"
#include "zorva_core/spaces/spaces.h"

namespace Game {

/// A box of prizes is opened one by one: a light runs over all that can be in it and stops on what was drawn. The prizes themselves lie in
/// the inbox already, also if the player does not open them all.
class OpenGachaPopupPresenter : public ZorvaPopupPresenter<> {
public:
    OpenGachaPopupPresenter(ZorvaAppFlow& appFlow, uint32_t order);

    void Draw(Ui& ui) override;

private:
    struct Prize {
        InventoryStack stack;
        int cell;  // what it was drawn from; -1 if that is not told
    };
    void Add(const InventoryStack& stack);
    int FindCell(const InventoryStack& prize) const;
    void OnOpenClicked();
    void ShowNext();

    const Entity<BankInfo>& _offer;
    std::vector<Prize> _prizes;  // the last one is next
    size_t _count = 0;
    InventoryStack _shown;
    Reel _reel;
};

}  // namespace Game
