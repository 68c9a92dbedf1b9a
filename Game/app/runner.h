#pragma once
#include <cstdint>
#include <string>

#include "velmora/guid.h"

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
};

}  // namespace Game
