#include "Game/app/chat_manager.h"

#include <algorithm>
#include <utility>

#include "Game/language/lang_manager.h"
#include "Game/language/local_settings.h"
#include "Game/language/word_filter.h"
#include "zorva_core/core/core.h"
#include "zorva_core/spaces/chat_message.h"
#include "zorva_core/spaces/chat_room.h"
#include "zorva_core/spaces/user.h"

namespace Game {

using namespace Velmora;
using namespace Zorva;

namespace {

constexpr uint32_t AvailableSendMsgLevel = 6;
constexpr size_t mostTold = 50;

std::string_view GetErrorTerm(ChatError error) {
    switch (error) {
        case ChatError::Unavailable: return "ui.chat_error.unavailable";
        case ChatError::Banned: return "ui.chat_error.banned";
        case ChatError::NoRoomAvailable: return "ui.chat_error.no_room_available";
        case ChatError::NotJoined: return "ui.chat_error.not_joined";
        case ChatError::TextTooLong: return "ui.chat_error.text_too_long";
        case ChatError::SendRateLimitExceeded: return "ui.chat_error.send_rate_limit_exceeded";
        default: return "ui.chat_error.internal";
    }
}

/// What was cancelled did not happen.
Async<ChatOutcome> OutcomeOf(Async<ChatOutcome> operation) {
    try {
        co_return co_await operation;
    } catch (const std::exception&) {
    }
    co_return ChatError::Internal;
}

}  // namespace

const Entity<ChatRoom>& ChatManager::currentRoom() const {
    for (auto [room, id] : _core.chat().With(ChatRoom::roomId)) return room;
    return _core.chat()[0];
}

// ---- rooms

/// A room that is full or gone gives way to the one that the server chooses.
Async<> ChatManager::TryConnectToRoom(bool isLast) {
    const int id = isLast ? _settings.lastChatRoomId : _settings.currentChatRoomId;
    ChatOutcome refusal;
    if (id > 0) refusal = co_await ChangeRoom(uint32_t(id));
    if (id == -1 || refusal == ChatError::RoomIsFull || refusal == ChatError::RoomDoesNotExist) (void)JoinToDefaultRoom();
    (void)co_await TryUpdateRooms();
}

Async<> ChatManager::JoinToDefaultRoom() {
    try {
        const ChatOutcome refusal = co_await _core.ops().chat.JoinDefaultRoom(std::string(_lang.currentLangKey()));
        if (refusal) Report(*refusal);
    } catch (const std::exception&) {  // cancelled: the new session joins by itself
    }
}

Async<ChatOutcome> ChatManager::ChangeRoom(uint32_t id) { return OutcomeOf(_core.ops().chat.JoinRoom(id)); }

Async<ChatOutcome> ChatManager::LeaveRoom() {
    _isLeaving = true;
    const ChatOutcome refusal = co_await OutcomeOf(_core.ops().chat.LeaveRoom());
    if (refusal) {
        _isLeaving = false;
        Report(*refusal);
    }
    co_return refusal;
}

Async<> ChatManager::Mute() { (void)co_await LeaveRoom(); }

Async<bool> ChatManager::TryUpdateRooms() {
    try {
        const PublicRooms found = co_await _core.ops().chat.GetPublicRooms();
        if (found.error) {
            Report(*found.error);
            co_return false;
        }
        _rooms.clear();
        for (auto [entity, room] : found.value().With(ChatResult::room))
            _rooms[room.language].push_back({room.id, room.language, room.online, room.maxOnline});
        co_return true;
    } catch (const std::exception&) {  // cancelled: there is a new session
    }
    co_return false;
}

// ---- from tick to tick

void ChatManager::Execute() {
    if (_core.chat().IsChanged() && currentRoom()[ChatRoom::roomId].id != _currentRoomId) OnRoomChanged();
    OnMessagesChanged();
    for (ChatLine& notice : std::exchange(_notices, {})) _messageReceived.Emit(std::move(notice));
}

/// A session may well begin outside any room. That is remembered only if the player wishes it.
void ChatManager::OnRoomChanged() {
    _currentRoomId = currentRoom()[ChatRoom::roomId].id;
    const bool isLeft = std::exchange(_isLeaving, false);
    if (_currentRoomId) _settings.lastChatRoomId = int(_currentRoomId);
    if (_currentRoomId || isLeft) {
        _settings.currentChatRoomId = int(_currentRoomId);
        _settings.isChatMuted = !_currentRoomId;
    }
    _told.clear();
    _messagesCleared.Emit();
}

/// Whoever has lost the line is told again what was said in his room.
bool ChatManager::IsTold(const ChatMessage::Data& message) const {
    const bool isOlder = _told.size() == mostTold && message.timestamp < _told.front().timestamp;
    return isOlder || std::ranges::count(_told, message);
}

void ChatManager::OnMessagesChanged() {
    const auto& messages = currentRoom()[ChatRoom::messages];
    if (!messages.IsChanged()) return;
    std::vector<const ChatMessage::Data*> latest;
    for (auto [entity, message] : messages.With(ChatMessage::data))
        if (entity.IsChanged()) latest.push_back(&message);
    std::ranges::stable_sort(latest, {}, [](const auto* message) { return message->timestamp; });
    const auto* auth = _core.world().me().Get(User::auth);
    for (const auto* message : latest) {
        if (IsTold(*message)) continue;
        _told.push_back(*message);
        if (_told.size() > mostTold) _told.pop_front();
        const bool isMine = auth && auth->id == message->senderId;
        _messageReceived.Emit({message->sender, message->text, isMine ? MessageSender::Me : MessageSender::Default});
    }
}

// ---- words

Async<> ChatManager::SendMessage(std::string text) {
    const auto& room = currentRoom();
    if (text.empty()) co_return;
    if (!room) {
        Report(ChatError::NotJoined);
        co_return;
    }
    const auto* growth = _core.world().me().Get(User::growth);
    if (growth && growth->level < AvailableSendMsgLevel) {
        SendSystemMessage("ui.chat_error.level_required");
        co_return;
    }
    const ChatOutcome refusal = co_await OutcomeOf(_core.ops().chat.SendMessage(room[ChatRoom::roomId].id, MaskBadWords(text)));
    if (refusal) Report(*refusal);
}

void ChatManager::Report(ChatError error) { SendSystemMessage(GetErrorTerm(error)); }

void ChatManager::SendSystemMessage(std::string_view term) {
    _notices.push_back({"ui.chat.system_name", std::string(term), MessageSender::System});
}

}  // namespace Game
