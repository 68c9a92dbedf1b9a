#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/arena.h"

/// Passwords on doors and chests. The screen plays the game of guessing, and tells how it went.
namespace Zorva::CypherRules {

/// After three failures no guess counts any more.
void Try(Arena& field, const Input::Cypher& command);
/// For coins it opens in any case, whatever the player's skill.
void Pass(Arena& field, const Input::PassCypher& command);

}  // namespace Zorva::CypherRules
