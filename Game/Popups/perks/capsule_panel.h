#pragma once
#include "Game/Popups/player/panel.h"
#include "Game/ui/typed_log.h"

namespace Game {

/// The capsule reads chips: it finds out which perk is in one, and teaches that. Its log tells of each step.
class CapsulePanel : public PanelPresenter {
public:
    using PanelPresenter::PanelPresenter;

    void Draw(Ui& ui) override;
    bool TakeIn(const InventorySlot& slot) override;
    SlotUse GetUse(const InventorySlot& slot) override;
    bool Takes(const Entity<ItemInfo>& item) const override;

protected:
    void OnAttached() override;
    void OnDetached() override { _isWaiting = false; }

private:
    InventorySlot slot() const { return {thing(), Field::equipment, 0}; }
    /// About the chip that lies there, in the words for its kind of perk.
    void Say(Key active, Key passive, LogStyle style = {});
    void SayWhatIsThere();
    void DrawButton(Ui& ui);
    Async<> Identify();
    Async<> Learn();

    TypedLog _log{flow.sound, 7};
    bool _isWaiting = false;  // for what the last step has done
};

}  // namespace Game
