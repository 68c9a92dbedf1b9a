#include "Game/Popups/dialogs.h"

#include "Game/app/platform_controller.h"
#include "Game/assets/colors.h"
#include "Game/ui/tutor_flags.h"

namespace Game {

void DialogPresenter::Leave(bool answer) {
    flow.tutorFlags.SetTutorFlag(dialog.tutor);
    Hide(answer);
}

void DialogPresenter::OnShadeClicked() {
    PlayClick();
    Leave(false);
}

void DialogPresenter::OnBackClicked() {
    if (isImportant && !ways.isBackAButton) return;
    if (ways.isBackAButton) PlayClick();
    Leave(false);
}

void DialogPresenter::Draw(Ui& ui) {
    ui.Title("title", dialog.title.Say());
    const bool isBig = dynamic_cast<ImageBigMessagePopupPresenter*>(this);
    if (!dialog.image.empty()) {
        auto middle = ui.Row("picture");
        ui.Space();
        ui.Picture("image", dialog.image, {.width = (isBig ? 220.f : 130.f) * dialog.scale});
        ui.Space();
    }
    if (dialog.text) ui.Text("text", dialog.text.Say());
    for (size_t i = 0; i < dialog.more.size(); ++i) ui.Text(i, dialog.more[i].text.Say(), {.icon = dialog.more[i].icon});
    if (ways.hasCross && ui.Close()) OnCloseClicked();
    if (!ways.yes && !ways.no) return;
    auto buttons = ui.Buttons();
    if (ways.no && ui.Button("no", dialog.no.Say())) Leave(*ways.no);
    if (ways.yes && ui.Button("yes", dialog.yes.Say(), {.look = ElementLook::Main})) Leave(*ways.yes);
}

DeviceWarningPopupPresenter::DeviceWarningPopupPresenter(ZorvaAppFlow& appFlow)
    : DialogPresenter(appFlow,
                      {.title = {"ui.device_warning"},
                       .text = {"ui.device_warning.text_1"},
                       .more = {{{"ui.device_warning.text_2"}}},
                       .no = {"ui.device_warning.dont_show"},
                       .isImportant = true},
                      {.yes = false, .no = true, .isBackAButton = true}) {}

TensionRulesPopupPresenter::TensionRulesPopupPresenter(ZorvaAppFlow& appFlow)
    : MessagePopupPresenter(appFlow, {.title = [] { return Tr("ui.tension_rules", Colors::Text::Green.hex); },
                                      .text = [] { return Tr("ui.tension_rules.text", Colors::Text::Green.hex); }}) {}

FirstRidePopupPresenter::FirstRidePopupPresenter(ZorvaAppFlow& appFlow)
    : DialogPresenter(appFlow,
                      {.title = {"ui.first_ride"},
                       .text = {"ui.first_ride.desc1"},
                       .more = {{{"ui.first_ride.desc2"}, "ui_gas"},
                                {{"ui.first_ride.desc3"}, "ui_split"},
                                {{"ui.first_ride.desc4"}, "ui_robot"},
                                {{"ui.first_ride.desc5"}}},
                       .tutor = TutorType::FirstRide},
                      {.yes = false, .isBackAButton = true}) {}

ImplantsTutorPopupPresenter::ImplantsTutorPopupPresenter(ZorvaAppFlow& appFlow)
    : MessagePopupPresenter(appFlow, {.title = {"ui.popup.implants"},
                                      .text = {"ui.popup.implants.desc1"},
                                      .more = {{{"ui.popup.implants.desc2"}}, {{"ui.popup.implants.desc3"}}}}) {}

FatalityTutorPopupPresenter::FatalityTutorPopupPresenter(ZorvaAppFlow& appFlow)
    : ImageMessagePopupPresenter(
          appFlow, {.title = {"ui.popup.fatalty"}, .text = {"ui.popup.fatalty.desc"}, .image = "ui_finishoff", .scale = 1.4f}) {}

PatchnotesPopupPresenter::PatchnotesPopupPresenter(ZorvaAppFlow& appFlow)
    : DialogPresenter(appFlow,
                      {.title = [&appFlow] { return Tr("ui.patchnote", appFlow.platform.appVersion()); }, .text = {"ui.patchnote.desc"}},
                      {.hasCross = true}) {}

}  // namespace Game
