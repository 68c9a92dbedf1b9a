#include "Game/ui/health.h"

#include "zorva_core/spaces/field.h"
#include "zorva_core/spaces/user.h"

namespace Game {

void Draw(Ui& ui, const HealthPresenter& presenter) {
    const auto& me = presenter.world.me();
    const auto& health = me[User::health];
    const auto* shield = presenter.world.MyAgent().Get(Field::shield);
    // The bar of a starving player has a part beyond what health can reach.
    const float whole = float(std::max(health.max, 1u)) + (me[User::satiety].val > 0 ? 0 : 20);
    const Fill fill{float(health.val) / whole, float(health.max) / whole, shield ? float(shield->val) / whole : 0};
    const auto text =
        shield ? FormatLabel("{0} / {1} ({2})", {health.val, health.max, shield->val}) : FormatLabel("{0} / {1}", {health.val, health.max});
    ui.Bar("health", fill, text, {.colour = Colour::Health, .icon = "ui_hp"});
}

}  // namespace Game
