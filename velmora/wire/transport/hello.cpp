#include "velmora/wire/transport/hello.h"
#include "velmora/wire/checksum.h"

namespace Velmora {

void SkarnHello::Write(SkarnWriteStream& out) const {
    out.WriteU32(time);
    out.WriteGuid(user);
    SkarnChecksum::WriteChecksum(out, auth);
}

std::optional<SkarnHello> SkarnHello::TryRead(SkarnReadStream& in, const MakeAuth& makeAuth) {
    SkarnHello hello{.time = in.ReadU32(), .user = in.ReadGuid()};
    hello.auth = makeAuth(hello.user);
    if (hello.auth.empty() || !SkarnChecksum::VerifyChecksum(in, hello.auth)) return std::nullopt;
    return hello;
}

}  // namespace Velmora
