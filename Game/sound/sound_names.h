#pragma once
#include <string>

#include "platform/names/sound_name.h"

namespace Game {

using Platform::SoundName;

/// One of a group's sounds, as "neon_2" for "neon_rnd"; any other name as it is.
std::string GetSound(SoundName name);
/// How many sounds there are to choose from: 1 for a name that is no group.
int GetPoolCount(SoundName name);

}  // namespace Game
