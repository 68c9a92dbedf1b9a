#pragma once
#include "velmora/ecs/space.h"
#include "velmora/ecs/sync.h"
#include "zorva_core/spaces/spaces.h"

namespace Zorva {

/// The other players near by, as the game server tells of them: their ghosts, which live by the server's clock.
class LiveWorld : public ISpaceProvider {
public:
    Tick currentTick;  // of the last message
    Space<Ghost> ghosts{currentTick};

    SpaceCore* GetSpace(uint32_t id) override { return id == ghosts.Table().id ? &ghosts : nullptr; }
    /// The news that follows may come from a server whose clock stands earlier.
    void Reset() {
        ghosts.Clear();
        ghosts.ForgetChanges();
    }
};

}  // namespace Zorva
