#pragma once
#include <string_view>

#include "Game/app/intent_system.h"
#include "Game/names.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

namespace Game {

class ArenaScenePresenter;

/// What the player can do with a thing or with somebody: how the button shows it, and what happens.
struct InteractionRow {
    using Deed = void (*)(ArenaScenePresenter& arena, const Entity<Field>& target);

    Interaction interaction;
    std::string_view icon = "ui_interact";
    Deed begin = nullptr;  // at once; none for what only opens a page
    Deed open = nullptr;   // after the rules have run, and once nothing is locked any more; none for the player popup
};
const InteractionRow& FindInteraction(const Entity<Field>& target);

/// Walks into reach and uses what the player has chosen, or leaves the place.
IntentAction Interact(ArenaScenePresenter& arena, const IntentSpace::Action& wish);
/// Opens the page that belongs to it.
IntentAction OpenPage(ArenaScenePresenter& arena, const IntentSpace::Popup& wish);

}  // namespace Game
