#pragma once
#include <string>

#include "Game/Popups/popup_presenter.h"

namespace Game {

/// Answers whether the player has sent a new name.
struct RenamePopupPresenter : ZorvaPopupPresenter<bool> {
    explicit RenamePopupPresenter(ZorvaAppFlow& appFlow);

    void Draw(Ui& ui) override;

    static constexpr int maxTextLength = 16;  // the model refuses a longer name without a word
    bool hasName() const;
    void OnOkClicked();
    void PlayTextSound();

    std::string text;
};

}  // namespace Game
