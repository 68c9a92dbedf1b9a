#pragma once
#include <array>
#include "zorva_core/session/chat_realm.h"
#include "zorva_core/session/system_space.h"
#include "zorva_core/world/world.h"

namespace Zorva {

/// Applies what the server sends. A session begins with a snapshot of all that the server knows of the player.
class SyncSystem {
public:
    SyncSystem(SystemSpace& space, ZorvaWorld& world, ChatRealm& chat) : _space(space), _world(world), _chat(chat) {}

    /// Once a frame, after the transport has received.
    void Execute();

private:
    void ReadMessages();
    void ReadSnapshot(SkarnReadStream& in);
    void ReadMessage(ServerPacketType type, SkarnReadStream& in);

    SystemSpace& _space;
    ZorvaWorld& _world;
    ChatRealm& _chat;
    std::array<uint8_t, 131072> _buffer;
};

}  // namespace Zorva
