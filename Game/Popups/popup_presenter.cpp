#include "Game/Popups/popup_presenter.h"

#include "Game/sound/sound_manager.h"

namespace Game {

void PopupPresenter::OnShadeClicked() {
    PlayClick();
    Hide();
}

void PopupPresenter::PlayClick() { flow.sound.PlaySound("ui_click"); }

void PopupPresenter::Close(bool isImmediate) {
    const auto showing = _showing.lock();
    if (!showing) return;
    showing->isClosing = true;
    showing->isGone |= isImmediate;
    SetDirty();
}

}  // namespace Game
