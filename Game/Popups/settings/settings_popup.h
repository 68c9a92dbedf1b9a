#pragma once
#include <string_view>
#include <vector>

#include "Game/Popups/popup_presenter.h"

/// What the player prefers on this device, and his account. Nothing here touches the game itself.
namespace Game {

class SettingsPopupPresenter : public ZorvaPopupPresenter<> {
public:
    explicit SettingsPopupPresenter(ZorvaAppFlow& appFlow);

    PopupAnimationName animType() const override { return PopupAnimationName::Immediate; }
    void Draw(Ui& ui) override;

private:
    void DrawLanguage(Ui& ui);
    void DrawVolumes(Ui& ui);
    void DrawSwitches(Ui& ui);
    void DrawMore(Ui& ui);

    void PreviewSound(bool isHeld, double now);
    void OnGraphicChanged(bool isSimple);
    void OnVibrationChanged(bool isOn);
    Async<> OnStreamerModeChanged();

    std::vector<std::string_view> _languages, _languageNames;  // those that can be read
    double _previewedAt = -1;                                  // -1: no finger is on the slider
};

/// What the phone may remind of while the app is away.
struct SettingsNotifPopupPresenter : ZorvaPopupPresenter<> {
    using ZorvaPopupPresenter::ZorvaPopupPresenter;

    void Draw(Ui& ui) override;
};

struct SettingsRulesPopupPresenter : ZorvaPopupPresenter<> {
    using ZorvaPopupPresenter::ZorvaPopupPresenter;

    void Draw(Ui& ui) override;
    /// Forgets that the player has accepted the terms, and asks him anew.
    void OnRefusalClicked();
};

}  // namespace Game
