#pragma once
#include <string>

#include "Game/Popups/popup_presenter.h"

/// The terms, before anything else: accepted as a whole, or one by one.
namespace Game {

/// Unless they are accepted already. Otherwise they return at the next start.
Async<> AskTerms(ZorvaAppFlow& flow);

struct Consent {
    bool isTermsAccepted = false, isProgressLinked = false;
    bool operator==(const Consent&) const = default;
};

struct WelcomePopupPresenter : ZorvaPopupPresenter<Consent> {
    explicit WelcomePopupPresenter(ZorvaAppFlow& appFlow) : ZorvaPopupPresenter(appFlow) { isImportant = true; }

    void Draw(Ui& ui) override;

    static constexpr std::string_view LinkToNext = "ToPolicy";
    /// Leads to the privacy popup, whose answer closes this one as well, or to the browser.
    Async<> OnLinkClicked(std::string link);
};

struct PrivacyPopupPresenter : ZorvaPopupPresenter<Consent> {
    explicit PrivacyPopupPresenter(ZorvaAppFlow& appFlow) : ZorvaPopupPresenter(appFlow) { isImportant = true; }

    void Draw(Ui& ui) override;

    void OnLinkClicked(std::string link);

    Consent ticked;
};

}  // namespace Game
