#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// What agents do for a while: it begins, takes its time, and is over.
namespace Zorva::Activities {

template <uint32_t ticks>
ActivityAction LastFor(Arena& field, Entity<Field>&, Tick started) {
    return field.Now() < started + ticks ? ActivityAction::Keep : ActivityAction::Finish;
}
/// For as long as the blow said.
ActivityAction BeStunned(Arena& field, Entity<Field>& agent, Tick started);
/// A player's clothes can make it quicker.
ActivityAction Reload(Arena& field, Entity<Field>& agent, Tick started);
/// Heals and cleans the player bit by bit. What a broken shower had done already, the next one does not do again.
ActivityAction TakeShower(Arena& field, Entity<Field>& agent, Tick started);

void EndEmotes(Arena& field);

// Commands
void TellJoke(Arena& field);
void ShowEmote(Arena& field, const Input::Emote& command);
/// Ends the player's emote.
void Clear(Arena& field);

}  // namespace Zorva::Activities
