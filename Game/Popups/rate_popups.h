#pragma once
#include "Game/Popups/popup_presenter.h"
#include "zorva_core/spaces/enums.h"

/// What the player thinks of the game: first good or bad, and some time after a good word the stars.
namespace Game {

class RatePopup1Presenter : public ZorvaPopupPresenter<bool> {
public:
    RatePopup1Presenter(ZorvaAppFlow& appFlow, Zorva::RateMoment moment) : ZorvaPopupPresenter(appFlow), _moment(moment) {}

    void Draw(Ui& ui) override;

    /// Who looks away has said enough. The back key says nothing.
    void OnShadeClicked() override;
    void Say(bool isGood);

private:
    void OnAttached() override;

    const Zorva::RateMoment _moment;
};

class RatePopup2Presenter : public ZorvaPopupPresenter<> {
public:
    RatePopup2Presenter(ZorvaAppFlow& appFlow, Zorva::RateMoment moment) : ZorvaPopupPresenter(appFlow), _moment(moment) {}

    void Draw(Ui& ui) override;

    void OnStarButtonClicked(int starsCount);

private:
    void OnAttached() override;

    const Zorva::RateMoment _moment;
};

}  // namespace Game
