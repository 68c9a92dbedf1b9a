#include "Game/app/account/account_messages.h"

#include "Game/app/account/zorva_network.h"
#include "velmora/text.h"
#include "velmora/wire/checksum.h"

namespace Game {
namespace {

using namespace Velmora;

constexpr uint8_t version = 1, signedInBit = 0x10;
enum Reply : uint8_t { Confirmed = 1, NewAccount = 2, Conflict = 3 };

std::vector<uint8_t> Seal(SkarnWriteStream& out, const Account& account) {
    SkarnChecksum::WriteChecksum(out, account.auth);
    return out.ToArray();
}

/// What stands before the checksum, which must be right.
SkarnReadStream Open(SkarnSpan message, SkarnSpan secret) {
    if (!SkarnChecksum::Verify(message, secret)) throw ChecksumException();
    return SkarnReadStream(message.first(message.size() - 4));
}

ConflictException ReadConflict(SkarnReadStream& in) {
    ServerConflict conflict;
    for (auto* user : {&conflict.a, &conflict.b}) {
        user->id = in.ReadGuid();
        user->level = in.ReadLEB();
        user->nick = in.ReadString();
    }
    return ConflictException(std::move(conflict));
}

}  // namespace

std::vector<uint8_t> WriteHello(const Account& account, const PlatformUser& user) {
    SkarnWriteStream out(1024);
    out.WriteU8(version);
    out.WriteU8(account.isSet());
    if (account.isSet()) out.WriteGuid(account.guid);
    out.WriteU32(user.build);
    out.WriteU8(user.userId.empty() ? user.code : user.code | signedInBit);
    if (!user.userId.empty()) {
        out.WriteString(user.userId);
        out.WriteVarBytes(user.userToken);
    }
    return Seal(out, account);
}

Welcome ReadWelcome(SkarnSpan reply, const Account& account) {
    SkarnReadStream in(reply);
    const uint8_t format = in.ReadU8();
    if (format == Conflict) throw ReadConflict(in);
    if (format != Confirmed && format != NewAccount) throw ConnectionException(Format("Unknown format {0}", format));
    if (account.isSet() != (format == Confirmed)) throw ConnectionException(Format("Format {0} does not match expected", format));

    Welcome welcome{.account = account};
    if (format == NewAccount) {
        welcome.account.guid = in.ReadGuid();
        const SkarnSpan secret = in.ReadBytes(16);
        welcome.account.auth.assign(secret.begin(), secret.end());
    }
    const size_t read = in.offset();
    in = Open(reply, welcome.account.auth);
    in.Skip(read);
    welcome.host = in.ReadString();
    welcome.port = in.ReadU16();
    welcome.isBound = in.ReadU8();
    welcome.isTcpAllowed = in.Left() && in.ReadU8();  // older services do not say
    return welcome;
}

std::vector<uint8_t> WriteBind(const Account& account, const PlatformUser& user) {
    SkarnWriteStream out(1024);
    out.WriteU8(version);
    out.WriteGuid(account.guid);
    out.WriteU8(user.code);
    out.WriteString(user.userId);
    out.WriteVarBytes(user.userToken);
    return Seal(out, account);
}

std::vector<uint8_t> WriteTear(const Account& account, const PlatformUser& user) {
    SkarnWriteStream out(1024);
    out.WriteU8(version);
    out.WriteGuid(account.guid);
    out.WriteU8(user.code);
    return Seal(out, account);
}

bool ReadIsBound(SkarnSpan reply, const Account& account) {
    SkarnReadStream in = Open(reply, account.auth);
    const uint8_t format = in.ReadU8();
    if (format == Conflict) throw ReadConflict(in);
    if (format != Confirmed) throw ConnectionException("Format does not match");
    return in.ReadU8();
}

}  // namespace Game
