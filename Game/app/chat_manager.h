#pragma once
#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "velmora/ecs/system.h"
#include "velmora/signals/signal.h"
#include "velmora/tasks/async_owner.h"
#include "zorva_core/ops/chat_ops.h"
#include "zorva_core/spaces/chat_message.h"

namespace Zorva {
class ZorvaCore;
}

namespace Game {

class LangManager;
class LocalSettings;

enum class MessageSender : uint8_t { Default, Me, System };

/// What the chat shows. Name and text of the `System` are terms; all others' are shown as they are.
struct ChatLine {
    std::string name, msg;
    MessageSender sender = MessageSender::Default;
};

struct RoomInfo {
    uint32_t id = 0;
    std::string language;
    uint32_t online = 0, maxOnline = 0;
};

/// Keeps the player in a chat room, tells screens what is said there, and says what he says. The room is the one that the server knows of:
/// what was only asked for changes nothing.
class ChatManager : public Velmora::ISystem, public Velmora::AsyncOwner {
public:
    ChatManager(Zorva::ZorvaCore& core, LocalSettings& settings, const LangManager& lang) : _core(core), _settings(settings), _lang(lang) {}

    const Velmora::IQXSignal<ChatLine>& messageReceivedSignal() const { return _messageReceived; }
    /// The room is another one.
    const Velmora::IQXSignal<>& messagesClearedSignal() const { return _messagesCleared; }
    /// Lacks everything while the player is in no room.
    const Velmora::Entity<Zorva::ChatRoom>& currentRoom() const;
    /// The public rooms of each language, as they were when they were last asked for.
    const std::map<std::string, std::vector<RoomInfo>>& rooms() const { return _rooms; }

    Velmora::Async<> SendMessage(std::string text);
    /// False if there is no new list.
    Velmora::Async<bool> TryUpdateRooms();
    /// Whoever asks tells the player what went wrong.
    Velmora::Async<Zorva::ChatOutcome> ChangeRoom(uint32_t id);
    Velmora::Async<Zorva::ChatOutcome> LeaveRoom();
    Velmora::Async<> Mute();
    Velmora::Async<> Unmute() { return TryConnectToRoom(true); }

    void Startup() override { (void)TryConnectToRoom(false); }
    void Execute() override;

private:
    Velmora::Async<> TryConnectToRoom(bool isLast);
    Velmora::Async<> JoinToDefaultRoom();
    void OnRoomChanged();
    void OnMessagesChanged();
    bool IsTold(const Zorva::ChatMessage::Data& message) const;
    void Report(Zorva::ChatError error);
    void SendSystemMessage(std::string_view term);

    Zorva::ZorvaCore& _core;
    LocalSettings& _settings;
    const LangManager& _lang;
    std::map<std::string, std::vector<RoomInfo>> _rooms;
    std::deque<Zorva::ChatMessage::Data> _told;  // the last ones of this room
    std::vector<ChatLine> _notices;              // told in the next tick
    uint32_t _currentRoomId = 0;                 // 0: none
    bool _isLeaving = false;                     // because the player wishes it
    Velmora::QXSignalEmitter<ChatLine> _messageReceived;
    Velmora::QXSignalEmitter<> _messagesCleared;
};

}  // namespace Game
