#pragma once
#include "velmora/ecs/system.h"
#include "zorva_core/session/chat_realm.h"
#include "zorva_core/session/system_space.h"
#include "zorva_core/world/world.h"

namespace Zorva {

/// Tells the server what a tick has changed in the player's world, the tick's commands among it. A quiet tick sends nothing.
class SaveSystem : public ISystem {
public:
    SaveSystem(SystemSpace& space, ZorvaWorld& world) : _space(space), _world(world) {}
    void Execute() override;

private:
    SystemSpace& _space;
    ZorvaWorld& _world;
    SkarnWriteStream _message{16384};
};

/// Tells the server what the player wants of the chat.
class ChatSendSystem : public ISystem {
public:
    ChatSendSystem(SystemSpace& space, ChatRealm& chat) : _space(space), _chat(chat) {}
    void Execute() override;

private:
    SystemSpace& _space;
    ChatRealm& _chat;
    SkarnWriteStream _message{1024};
};

}  // namespace Zorva
