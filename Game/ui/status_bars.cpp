#include "Game/ui/status_bars.h"

#include <algorithm>

#include "Game/ui/ratio.h"
#include "zorva_core/rules/player/user_rules.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

float PartOf(const Limited& value) { return Ratio(value.val, value.max); }

}  // namespace

void Draw(Ui& ui, const ToxicityPresenter& presenter) {
    ui.Bar("toxicity", PartOf(presenter.world.me()[User::toxicity]), {}, {.colour = Colour::Toxin, .icon = "ui_toxin"});
}

void Draw(Ui& ui, const SatietyPresenter& presenter) {
    ui.Bar("satiety", PartOf(presenter.world.me()[User::satiety]), {}, {.colour = Colour::Food, .icon = "ui_food"});
}

void Draw(Ui& ui, const ChargePresenter& presenter) {
    if (!UserExtensions::IsAugmented(presenter.world)) return;
    const Limited& charge = presenter.world.me()[User::charge];
    ui.Cells("charge", std::max(0, charge.val), int(std::min(charge.max, 100u)), {.colour = Colour::Charge, .icon = "ui_charge"});
}

}  // namespace Game
