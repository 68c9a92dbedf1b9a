#include "Game/Popups/welcome_popups.h"

#include "Game/Popups/popup_manager.h"
#include "Game/app/build_settings.h"
#include "Game/app/platform_controller.h"
#include "Game/assets/colors.h"
#include "Game/language/local_settings.h"

namespace Game {

using BuildSettings::privacyPolicy, BuildSettings::termsOfService;

Async<> AskTerms(ZorvaAppFlow& flow) {
    if (flow.settings.areTermsAccepted) co_return;
    const Consent answer = co_await flow.popup.ShowPopup<WelcomePopupPresenter>();
    flow.settings.areTermsAccepted = answer.isTermsAccepted;
    if (answer.isProgressLinked)
        flow.platform.SetLoginAllowed(true);
    else
        flow.platform.LogOutAndIgnore();
}

Async<> WelcomePopupPresenter::OnLinkClicked(std::string link) {
    if (link == LinkToNext)
        Hide(co_await flow.popup.ShowPopup<PrivacyPopupPresenter>());
    else
        flow.platform.OpenPage(std::move(link));
}

void WelcomePopupPresenter::Draw(Ui& ui) {
    ui.Title(Tr("ui.welcome"));
    ui.Text("text", Tr("ui.welcome.text.android", termsOfService, privacyPolicy, LinkToNext, Colors::Text::White.hex));
    if (auto link = ui.TappedLink()) (void)OnLinkClicked(*std::move(link));
    auto buttons = ui.Buttons();
    if (ui.Button(Tr("ui.accept_and_play_button"), {.look = ElementLook::Main})) Hide({true, true});
}

void PrivacyPopupPresenter::OnLinkClicked(std::string link) { flow.platform.OpenPage(std::move(link)); }

void PrivacyPopupPresenter::Draw(Ui& ui) {
    ui.Title(Tr("ui.welcome"));
    if (auto terms = ui.Row("terms")) {
        ui.Text("text", Tr("ui.privacy.terms", termsOfService, privacyPolicy, Colors::Text::White.hex));
        if (auto link = ui.TappedLink()) OnLinkClicked(*std::move(link));
        if (const auto isOn = ui.Switch("box", {}, ticked.isTermsAccepted, {.sound = {}, .width = 100})) ticked.isTermsAccepted = *isOn;
    }
    if (auto progress = ui.Row("progress")) {
        ui.Text("text", Tr("ui.privacy.progress.android"));
        if (const auto isOn = ui.Switch("box", {}, ticked.isProgressLinked, {.sound = {}, .width = 100})) ticked.isProgressLinked = *isOn;
    }
    ui.Note(Tr("ui.privacy.support"));
    auto buttons = ui.Buttons();
    if (ui.Button(Tr("ui.accept_all_button"))) ticked = {true, true};
    if (ui.Button(Tr("ui.next_button"), {.enabled = ticked.isTermsAccepted, .look = ElementLook::Main})) Hide(ticked);
}

}  // namespace Game
