#pragma once
#include <algorithm>
#include <optional>

#include "platform/ui/ui.h"

namespace Game {

using namespace Platform;

/// What a list and the panel beside it show of an entry.
struct ListEntry {
    Label name = {}, about = {};  // `about` stands only beside the list
    std::string_view icon = {};
    Rgba colour = Colour::Normal;
    Label badge = {};
    PriceTag price = {};
    std::optional<Fill> done = {};  // how far it has come, and the same in words
    Label state = {};
    float alpha = 1;
    std::string_view tutor = {};
};

/// True if it was tapped.
bool DrawEntry(Ui& ui, Id id, const ListEntry& entry, bool isChosen);

/// A list whose chosen entry is told beside it:
///
///     const auto describe = [&](uint32_t id) { return ListEntry{.name = …, .about = …, .icon = …}; };
///     if (auto list = ui.Panel("list")) {
///         ui.Title(Tr("ui.tomes"));
///         if (DrawChoices(ui, tomes, _tome, describe)) …              // only what must happen when the player has chosen another
///     }
///     if (!_tome) return;                                             // the list is empty
///     auto panel = ui.Panel("tome");
///     DrawChosen(ui, describe(_tome));
///     …
///     auto buttons = ui.Buttons();
///     if (RuleButton(…, {.look = ElementLook::Main, .price = …})) …
///
/// Where the chosen one is no longer there, the first one takes its place.
template <class Ids, class Describe>
bool DrawChoices(Ui& ui, const Ids& ids, uint32_t& chosen, Describe describe) {
    if (std::ranges::find(ids, chosen) == std::ranges::end(ids)) chosen = std::ranges::empty(ids) ? 0 : *std::ranges::begin(ids);
    const uint32_t before = chosen;
    for (const uint32_t id : ids)
        if (DrawEntry(ui, id, describe(id), id == chosen)) chosen = id;
    return chosen != before;
}
/// Name, picture and text, with which the panel beside begins.
void DrawChosen(Ui& ui, const ListEntry& entry);

}  // namespace Game
