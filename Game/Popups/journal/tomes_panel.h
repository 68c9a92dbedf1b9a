#pragma once
#include "Game/Popups/player/panel.h"
#include "zorva_core/spaces/tome_info.h"

namespace Game {

/// Books of which the player finds the pages one by one. A page that he opens is no longer new.
class TomesPanel : public PanelPresenter {
public:
    using PanelPresenter::PanelPresenter;

    void Draw(Ui& ui) override;
    Label GetBadge() const override;

private:
    TomePageState StateOf(uint32_t tome, uint32_t page) const;
    uint32_t FirstFound(const Entity<TomeInfo>& tome) const;
    void Open(uint32_t tome, uint32_t page);

    void DrawBook(Ui& ui, const Entity<TomeInfo>& tome);

    bool _isNew = true;  // the open page has yet to be brought into sight
};

}  // namespace Game
