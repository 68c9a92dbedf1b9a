#pragma once
#include <cstdint>
#include <string>

#include "velmora/guid.h"
#include "velmora/signals/signal.h"
#include "velmora/tasks/async.h"

namespace Game {

/// Two accounts that claim the same player.
struct ServerConflict {
    struct UserInfo {
        Velmora::Guid id;
        uint32_t level = 0;
        std::string nick;
    };
    UserInfo a, b;  // the one that is played, and the saved one
};

/// What screens see of the one who gets the player online.
class IRunner {
public:
    virtual ~IRunner() = default;
    /// Empty before there is an account.
    virtual std::string userId() const = 0;
    /// "Running [Online]"
    virtual std::string status() const = 0;
    /// Calls a new listener at once.
    virtual const Velmora::IQXSignal<>& changedSignal() const = 0;
    /// Gives up this device's account. The account service hands out a new one, or the one of the phone's account for games.
    virtual void DeleteCredsAndRestart() = 0;
};

enum class ServerBindResult : uint8_t { Failure, Ok, Conflict };

/// Binds the phone's account for games to the player's, so that it can be played on another device.
class IServerOps {
public:
    virtual ~IServerOps() = default;
    virtual bool isBound() const = 0;
    /// Of the last request that ended in one.
    virtual const ServerConflict& conflict() const = 0;
    virtual Velmora::Async<ServerBindResult> Bind() = 0;
    virtual Velmora::Async<ServerBindResult> Tear() = 0;
};

}  // namespace Game
