#pragma once
#include "Game/names.h"

namespace Game {

/// Takes every touch while the game waits for the server's word. Only important popups can still be used.
class InterfaceLockerPresenter {
public:
    void SetEnabled() { _isEnabled = true; }
    void SetDisabled() { _isEnabled = false; }

    friend void Draw(Ui& ui, const InterfaceLockerPresenter& locker) {
        if (!locker._isEnabled) return;
        auto layer = ui.Layer(ScreenLayer::Loading, "locker");
        ui.Cover("lock", {}, true);
    }

private:
    bool _isEnabled = false;
};

}  // namespace Game
