#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "Game/app/runner.h"
#include "velmora/guid.h"
#include "velmora/wire/stream.h"

/// What the app and the account service say to each other. Reading raises an error for all that is malformed, wrongly signed or
/// unexpected.
namespace Game {

/// The game account of this device. Without a secret there is none.
struct Account {
    Velmora::Guid guid;
    std::vector<uint8_t> auth;  // the secret: 16 bytes, which key the checksums of all that is said about the account

    bool isSet() const { return !auth.empty(); }
    bool operator==(const Account&) const = default;
};

/// What the app is and who plays it.
struct PlatformUser {
    uint32_t build = 0;
    uint8_t code = 0;    // of the platform
    std::string userId;  // empty if nobody is signed in
    std::vector<uint8_t> userToken;
};

/// An account is let in.
struct Welcome {
    Account account;
    std::string host;  // of the game server
    uint16_t port = 0;
    bool isBound = false, isTcpAllowed = false;
};

std::vector<uint8_t> WriteHello(const Account& account, const PlatformUser& user);
/// Two accounts that claim this player raise ConflictException.
Welcome ReadWelcome(Velmora::SkarnSpan reply, const Account& account);

std::vector<uint8_t> WriteBind(const Account& account, const PlatformUser& user);
std::vector<uint8_t> WriteTear(const Account& account, const PlatformUser& user);
/// Whether the platform's account is bound to the game's from now on. ConflictException as above.
bool ReadIsBound(Velmora::SkarnSpan reply, const Account& account);

}  // namespace Game
