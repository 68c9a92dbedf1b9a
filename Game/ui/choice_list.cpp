#include "Game/ui/choice_list.h"

namespace Game {

bool DrawEntry(Ui& ui, Id id, const ListEntry& entry, bool isChosen) {
    auto card = ui.Card(id, {.alpha = entry.alpha,
                             .badge = entry.badge,
                             .selected = isChosen,
                             .sound = isChosen ? std::string_view() : "ui_click",
                             .tutor = entry.tutor});
    if (auto head = ui.Row()) {
        ui.Text("name", entry.name, {.colour = entry.colour, .icon = entry.icon});
        if (entry.price.amount > 0) {
            ui.Space();
            ui.Text("price", entry.price.amount,
                    {.colour = entry.price.isAffordable ? Colour::Normal : Colour::Bad, .icon = entry.price.icon});
        }
    }
    if (entry.done) ui.Bar("done", *entry.done, entry.state, {.colour = Colour::Warm});
    return card.tapped;
}

void DrawChosen(Ui& ui, const ListEntry& entry) {
    ui.Title("name", entry.name);
    auto head = ui.Row("head");
    if (!entry.icon.empty()) ui.Picture("icon", entry.icon, {.colour = entry.colour, .width = 110});
    ui.Text("about", entry.about);
}

}  // namespace Game
