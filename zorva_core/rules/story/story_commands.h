#pragma once
#include "zorva_core/spaces/input.h"
#include "zorva_core/world/world.h"

/// What the player has seen of the story.
namespace Zorva::StoryCommands {

/// The cut scene is over, whichever it was.
void EndTimeline(ZorvaWorld& world);
/// Nobody has anything more to say: the player, and whoever talked to him.
void EndDialog(ZorvaWorld& world, const Input::DialogEnd& command);

}  // namespace Zorva::StoryCommands
