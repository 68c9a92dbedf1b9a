#pragma once
#include <string>

#include "Game/app/runner.h"
#include "velmora/tasks/async.h"

/// What the connection and the phone ask the player. The answers come when the popup has gone.
namespace Game {

class IConnectionPopupManager {
public:
    virtual ~IConnectionPopupManager() = default;
    virtual Velmora::Async<> ShowMaintenance() = 0;
    virtual Velmora::Async<> ShowUpgrade() = 0;
    virtual Velmora::Async<> ShowConnectionError() = 0;
    /// Whether to load the other account's progress.
    virtual Velmora::Async<bool> ShowBindConflict(ServerConflict conflict) = 0;
};

class IPlatformPopupManager {
public:
    virtual ~IPlatformPopupManager() = default;
    /// Whether the player wants to hear no more of it.
    virtual Velmora::Async<bool> ShowDeviceWarning() = 0;
    /// Whether to play as this user of a desktop.
    virtual Velmora::Async<bool> ShowLogin(std::string userName) = 0;
};

}  // namespace Game
