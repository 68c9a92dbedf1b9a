#pragma once
#include "Game/Popups/player/panel.h"

namespace Game {

/// Nobody has a pet yet.
class PetPanel : public PanelPresenter {
public:
    using PanelPresenter::PanelPresenter;

    void Draw(Ui& ui) override {
        ui.Poster("pet", "ui_pet");
        ui.Text("warning", Tr("ui.pet.warning.no_pet"), {.align = Align::Centre});
    }
};

}  // namespace Game
