#pragma once
#include "velmora/ecs/space.h"
#include "velmora/ecs/sync.h"
#include "zorva_core/spaces/chat_command.h"
#include "zorva_core/spaces/chat_response.h"
#include "zorva_core/spaces/chat_room.h"

namespace Zorva {

/// The chat runs beside the game world, in spaces and on a clock of its own. We write commands, the server answers with
/// responses and shows the rooms that the player is in.
class ChatRealm : public ISpaceProvider {
public:
    Tick currentTick;
    Space<ChatCommand> commands{currentTick};
    Space<ChatResponse> responses{currentTick};
    Space<ChatRoom> rooms{currentTick};

    ChatRealm() { AcceptChanges(); }

    /// What the server may write.
    SpaceCore* GetSpace(uint32_t id) override;
    /// At the end of a tick, when what changed was sent and seen.
    void AcceptChanges() { ++currentTick.value; }
    /// For a new session, whose server knows nothing of the last one.
    void Reset();
};

}  // namespace Zorva
