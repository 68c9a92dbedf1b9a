#pragma once
#include <functional>
#include <optional>
#include <vector>
#include "velmora/wire/stream.h"

namespace Velmora {

/// With this a client asks for a channel. It says who the user is and ends with a checksum keyed with the user's secret.
struct SkarnHello {
    /// The secret of a user; empty, or any error, for one that does not exist.
    using MakeAuth = std::function<std::vector<uint8_t>(const Guid& user)>;

    uint32_t time = 0;  // tells one connect from the next; the server only sends it back
    Guid user;
    std::vector<uint8_t> auth;

    /// Appends it and the checksum of all that `out` then holds.
    void Write(SkarnWriteStream& out) const;
    /// Nothing when the user does not exist or the checksum of all that `in` holds is not the user's.
    static std::optional<SkarnHello> TryRead(SkarnReadStream& in, const MakeAuth& makeAuth);
};

}  // namespace Velmora
