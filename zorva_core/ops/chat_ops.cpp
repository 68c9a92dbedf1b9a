#include "zorva_core/ops/chat_ops.h"
#include <set>
#include "velmora/errors.h"
#include "velmora/tasks/async_source.h"
#include "velmora/text.h"

namespace Zorva {
namespace {

template <class Answer>
Answer Read(const Entity<ChatResponse>& response);

template <>
ChatOutcome Read(const Entity<ChatResponse>& response) {
    const auto* error = response.Get(ChatResponse::error);
    return error ? ChatOutcome(error->code) : std::nullopt;
}

template <>
PublicRooms Read(const Entity<ChatResponse>& response) {
    if (const auto* error = response.Get(ChatResponse::error)) return error->code;
    const auto* result = response.Get(ChatResponse::result);
    if (!result) return ChatError::Internal;
    return PublicRooms(std::static_pointer_cast<const Space<ChatResult>>(result->space));
}

}  // namespace

const Space<ChatResult>& PublicRooms::value() const {
    if (!_rooms) throw InvalidOperationError("There is no list of rooms");
    return *_rooms;
}

Async<PublicRooms> ZorvaChatOps::GetPublicRooms() { return Start<PublicRooms>("GetPublicRooms", ChatCommand::getPublicRooms, {}); }

Async<ChatOutcome> ZorvaChatOps::JoinDefaultRoom(const std::string& language) {
    return Start<ChatOutcome>("JoinDefaultRoom", ChatCommand::joinDefaultRoom, {language});
}

Async<ChatOutcome> ZorvaChatOps::JoinRoom(uint32_t roomId) { return Start<ChatOutcome>("JoinRoom", ChatCommand::joinRoom, {roomId}); }

Async<ChatOutcome> ZorvaChatOps::LeaveRoom() { return Start<ChatOutcome>("LeaveRoom", ChatCommand::leaveRoom, {}); }

Async<ChatOutcome> ZorvaChatOps::SendMessage(uint32_t roomId, const std::string& text) {
    return Start<ChatOutcome>("SendMessage", ChatCommand::sendMessage, {roomId, text});
}

template <class Answer, class R>
Async<Answer> ZorvaChatOps::Start(std::string_view name, Kind<ChatCommand, R> kind, const std::type_identity_t<R>& command) {
    if (!_chat) return Answer(ChatError::Unavailable);
    const uint32_t id = FreeId();
    auto& entity = _chat->commands.Ensure(id).Set(kind, command);
    _logger.Log(Format("Starting {0} command (id: {1})", name, id));
    const AsyncSource<Answer> source(AsyncResume::Later);
    _operations[id] = {Handle(entity), [source](const auto& response) { source.Complete(Read<Answer>(response)); }};
    return source.task();
}

/// The lowest id that no command has or gave up in this tick, and that no response names: it would answer the new command.
uint32_t ZorvaChatOps::FreeId() {
    const auto& changed = _chat->commands.ChangedIds();
    std::set<uint32_t> taken(changed.begin(), changed.end());
    for (const auto& command : _chat->commands) taken.insert(command.Id());
    for (auto [response, command] : _chat->responses.With(ChatResponse::command)) taken.insert(command.id);
    uint32_t id = 1;
    while (taken.contains(id)) ++id;
    return id;
}

void ZorvaChatOps::Execute() {
    if (!_chat) return;
    std::erase_if(_operations, [](const auto& entry) { return !entry.second.command; });
    for (const uint32_t id : _chat->responses.ChangedIds()) {
        const auto& response = _chat->responses[id];
        const auto* answered = response.Get(ChatResponse::command);
        if (!answered) continue;
        if (const auto operation = _operations.extract(answered->id)) {
            operation.mapped().complete(response);
            _logger.Log(Format("Chat command {0} completed", answered->id));
        }
        _chat->commands[answered->id].Destroy();
    }
}

}  // namespace Zorva
