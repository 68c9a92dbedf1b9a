#include "Game/ui/choice_list.h"

namespace Game {

bool DrawEntry(Ui& ui, Id id, const ListEntry& entry, bool isChosen) {
    const std::string_view sound = isChosen ? "" : "ui_click";
    auto card = ui.Card(id, {.alpha = entry.alpha, .selected = isChosen, .sound = sound, .tutor = entry.tutor});
    ui.Text("name", entry.name, {.colour = entry.colour, .icon = entry.icon});
    return card.tapped;
}

}  // namespace Game
