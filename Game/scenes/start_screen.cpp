/*
 * Draws the start picture: a live street behind, the title on top, and at the bottom the build
 * note with the loading bar.
 */
#include "Game/scenes/start_screen.h"

#include "Game/app/platform_controller.h"
#include "Game/app/runner.h"
#include "Game/scenes/city_places.h"

namespace Game {

StartScreenPresenter::StartScreenPresenter(ZorvaAppFlow& appFlow) : LoadingScreenPresenter(appFlow), _street(CityPlaces::street) {}

std::string StartScreenPresenter::build() const {
    return "v" + flow.platform.appVersion() + " " + flow.runner.userId() + "\n" + flow.runner.status();
}

void StartScreenPresenter::DrawPicture(Ui& ui) {
    _street.Live(ui.Time());
    (void)_street.scene.Draw(ui);
}

void StartScreenPresenter::DrawContent(Ui& ui) {
    // The head panel lives just for this if, the foot until the method ends, so note and bar are
    // drawn while the foot is open.
    if (auto head = ui.Panel("head", {.at = Zone::Top})) ui.Title("game", "ZORVA", {.look = ElementLook::Main});
    auto foot = ui.Panel("foot", {.at = Zone::Bottom});
    ui.Note("build", build());
    DrawBar(ui);
}

}  // namespace Game
