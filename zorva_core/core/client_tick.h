#pragma once
#include "zorva_core/ops/chat_ops.h"
#include "zorva_core/rules/rule.h"
#include "zorva_core/session/send_systems.h"
#include "zorva_core/world/track_system.h"

namespace Zorva {

/// One tick of the player's world. Whatever fails in it, the rest of it still happens: above all the tick's commands go, or they
/// would be carried out again and again.
class ClientTick : public ISystem {
public:
    ClientTick(SystemSpace& space, ZorvaWorld& world, ChatRealm& chat, ZorvaChatOps& chatOps, IZorvaTracker& tracker,
               ZorvaEnviroment enviroment);

    SafeProxySystem before, after;  // what the app adds, around the rules

    void Startup() override;
    void Execute() override;
    void Cleanup() override;

private:
    void Hold();

    SystemSpace& _space;
    ZorvaWorld& _world;
    ChatRealm& _chat;
    ZorvaChatOps& _chatOps;
    RuleSystem _rules;
    SaveSystem _save;
    ChatSendSystem _chatSend;
    TrackSystem _tracks;
    ErrorGuard _guard;
};

}  // namespace Zorva
