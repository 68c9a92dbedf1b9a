#include "zorva_core/session/credentials.h"
#include "velmora/errors.h"
#include "velmora/parse_number.h"
#include "velmora/text.h"
#include "velmora/wire/crypto.h"

namespace Zorva {
namespace {

uint16_t PortOf(const std::string& text) {
    if (const auto port = ParseNumber<uint16_t>(text)) return *port;
    throw FormatError(text + " is no port");
}

}  // namespace

ZorvaCredentials ZorvaCredentials::Parse(std::string_view text) {
    std::vector<std::string> parts{""};
    for (const char c : text)
        if (c == '|')
            parts.emplace_back();
        else
            parts.back() += c;

    ZorvaCredentials credentials;
    if (parts.size() < 2) return credentials;
    if (!parts[0].empty()) credentials.guid = SkarnCrypto::GuidFromZ32(parts[0]);
    credentials.auth = SkarnCrypto::ParseHex(parts[1]);
    if (parts.size() > 2) credentials.endPoint = IpEndPoint::Parse(parts[2], parts.size() > 3 ? PortOf(parts[3]) : uint16_t{0});
    return credentials;
}

std::string ZorvaCredentials::ToSecretText() const {
    return Format("{0}|{1}|{2}|{3}", SkarnCrypto::ToZBase32(guid), SkarnCrypto::ToHex(auth), endPoint.AddressText(), endPoint.port);
}

}  // namespace Zorva
