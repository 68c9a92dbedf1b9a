#pragma once
#include <algorithm>

#include "platform/ui/ui.h"

namespace Game {

using namespace Platform;

struct ListEntry {
    Label name = {};
    std::string_view icon = {};
    Rgba colour = Colour::Normal;
    float alpha = 1;
    std::string_view tutor = {};
};

/// True if it was tapped.
bool DrawEntry(Ui& ui, Id id, const ListEntry& entry, bool isChosen);

/// A list of which one entry is chosen, to be told beside it. True if that is another one now:
///
///     (void)DrawChoices(ui, goods, _chosen, [&](uint32_t id) { return ListEntry{.name = …, .icon = …}; });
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

}  // namespace Game
