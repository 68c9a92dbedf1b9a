#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include "velmora/ecs/handle.h"
#include "velmora/logger.h"
#include "velmora/tasks/async.h"
#include "zorva_core/session/chat_realm.h"
#include "zorva_core/spaces/chat_result.h"

namespace Zorva {

/// Nothing when all went well.
using ChatOutcome = std::optional<ChatError>;

/// The public rooms, or why there are none. The list stays up to date for as long as the server keeps it.
class PublicRooms {
public:
    PublicRooms(ChatError error) : error(error) {}
    explicit PublicRooms(std::shared_ptr<const Space<ChatResult>> rooms) : _rooms(std::move(rooms)) {}

    ChatOutcome error;
    /// Raises when there is an error.
    const Space<ChatResult>& value() const;

private:
    std::shared_ptr<const Space<ChatResult>> _rooms;
};

/// What a player can do in the chat. Each operation writes a command for the server and ends with the response to it. A new
/// session cancels what the last one has left unanswered.
class ZorvaChatOps {
public:
    /// Without a realm there is nobody to chat with: every operation is refused.
    ZorvaChatOps(ChatRealm* chat, IQXLogger& logger) : _chat(chat), _logger(logger) {}

    Async<PublicRooms> GetPublicRooms();
    Async<ChatOutcome> JoinDefaultRoom(const std::string& language);
    Async<ChatOutcome> JoinRoom(uint32_t roomId);
    Async<ChatOutcome> LeaveRoom();
    Async<ChatOutcome> SendMessage(uint32_t roomId, const std::string& text);

    /// Once a tick: ends the operations that were answered.
    void Execute();

private:
    struct Operation {
        Handle<Entity<ChatCommand>> command;
        std::function<void(const Entity<ChatResponse>&)> complete;  // cancels when dropped without a call
    };

    template <class Answer, class R>
    Async<Answer> Start(std::string_view name, Kind<ChatCommand, R> kind, const std::type_identity_t<R>& command);
    uint32_t FreeId();

    ChatRealm* _chat;
    IQXLogger& _logger;
    std::map<uint32_t, Operation> _operations;  // by the id of the command
};

}  // namespace Zorva
