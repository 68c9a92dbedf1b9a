#pragma once
#include <string>

#include "velmora/random/random.h"
#include "zorva_core/spaces/enums.h"

namespace Game {

/// What the player says when something will not let him, as a term; one of several by chance.
std::string PickRefusal(Zorva::DenyReason reason, Velmora::IQXRandom& random);
/// What somebody says who has nothing more to talk about; empty for nothing.
std::string PickReply(Zorva::MobSpeech speech, Velmora::IQXRandom& random);

}  // namespace Game
