#pragma once
#include <memory>
#include <vector>

#include "velmora/ecs/system.h"

namespace Velmora {
class IQXLogger;
}

namespace Game {

struct ZorvaAppFlow;

/// What the client does in every frame and around the rules of every tick, for as long as the result is kept. A test may want to choose
/// the scene itself.
[[nodiscard]] std::vector<std::shared_ptr<void>> RunSystems(ZorvaAppFlow& flow, Velmora::IQXLogger& logger, bool changesScenes = true);

}  // namespace Game
