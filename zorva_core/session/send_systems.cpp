#include "zorva_core/session/send_systems.h"
#include "zorva_core/world/world_visitors.h"

namespace Zorva {
namespace {

constexpr uint8_t worldPacket = 0, chatPacket = 3;

void Send(SystemSpace& space, SkarnWriteStream& message) {
    message.WriteU8(0);  // no more spaces
    if (!space.session.channel->TrySend(message.span())) SystemExtensions::Disconnect(space, "send failed");
}

}  // namespace

void SaveSystem::Execute() {
    if (!_space.session.channel) return;
    _message.Reset();
    _message.WriteU8(worldPacket);
    _message.WriteTick(_space.time.clientTick);
    const size_t empty = _message.length();
    ZorvaWorldVisitors::WriteTo(_world, _message);
    if (_message.length() != empty) Send(_space, _message);
}

void ChatSendSystem::Execute() {
    if (!_space.session.channel || !_chat.commands.IsChanged()) return;
    _message.Reset();
    _message.WriteU8(chatPacket);
    WriteSpace(_message, _chat.commands, Extent::Changes);
    Send(_space, _message);
}

}  // namespace Zorva
