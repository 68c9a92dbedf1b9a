#pragma once
#include "Game/Popups/player/panel.h"

namespace Game {

/// A bench that takes things apart. It tells beforehand how many parts are left of them, and waits until those have been taken.
class RecyclerPanel : public PanelPresenter {
public:
    using PanelPresenter::PanelPresenter;

    void Draw(Ui& ui) override;
    bool TakeIn(const InventorySlot& slot) override { return board.Move(slot, input()); }
    bool Takes(const Entity<ItemInfo>& item) const override;

private:
    InventorySlot input() const { return {thing(), Field::equipment, 0}; }
    BagView output() const { return {thing(), Field::inventory}; }
    void DrawYield(Ui& ui);
    void DrawOutput(Ui& ui);
    Async<> OnRecycleClicked();
    void OnTakeAllClicked();

    double _doneAt = -1;
};

}  // namespace Game
