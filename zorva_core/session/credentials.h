#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "velmora/guid.h"
#include "velmora/ip_end_point.h"

namespace Zorva {
using namespace Velmora;

/// What a session runs with: the account, its secret and the game server. By default there is neither account nor server.
/// It has no ToString, so that no log message takes it by accident.
struct ZorvaCredentials {
    Guid guid;
    std::vector<uint8_t> auth;  // the secret; it keys the checksums of all that is sent
    IpEndPoint endPoint{.address = {255, 255, 255, 255}};

    /// As ToSecretText writes it; parts that are missing at the end keep their defaults. Malformed parts raise an error.
    static ZorvaCredentials Parse(std::string_view text);
    /// "account|secret|address|port", to be stored and never shown.
    std::string ToSecretText() const;

    bool operator==(const ZorvaCredentials&) const = default;
};

}  // namespace Zorva
