#include "velmora/wire/crypto.h"
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <algorithm>

namespace Velmora::SkarnCrypto {
namespace {

constexpr std::string_view letters = "ybndrfg8ejkmcpqxot1uwisza345h769";

/// The value of every character, or −1.
constexpr auto values = [] {
    std::array<int8_t, 256> values{};
    values.fill(-1);
    for (size_t i = 0; i < letters.size(); ++i) values[uint8_t(letters[i])] = int8_t(i);
    return values;
}();

uint8_t HexValue(char c) {
    if (c >= '0' && c <= '9') return uint8_t(c - '0');
    if (c >= 'A' && c <= 'F') return uint8_t(c - 'A' + 10);
    if (c >= 'a' && c <= 'f') return uint8_t(c - 'a' + 10);
    throw ArgumentError("Invalid data provided");
}

void AddHex(std::string& text, uint8_t byte, std::string_view digits) {
    text += digits[byte >> 4];
    text += digits[byte & 15];
}

Guid GuidOf(const std::vector<uint8_t>& bytes) {
    Guid guid;
    if (bytes.size() != guid.bytes.size()) throw ArgumentError("A GUID has 16 bytes");
    std::ranges::copy(bytes, guid.bytes.begin());
    return guid;
}

}  // namespace

std::string ToHex(SkarnSpan bytes) {
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const uint8_t byte : bytes) AddHex(text, byte, "0123456789ABCDEF");
    return text;
}

std::vector<uint8_t> ParseHex(std::string_view text) {
    std::vector<uint8_t> bytes(text.size() / 2);
    for (size_t i = 0; i < bytes.size(); ++i) bytes[i] = uint8_t(HexValue(text[2 * i]) << 4 | HexValue(text[2 * i + 1]));
    return bytes;
}

std::string ToZBase32(SkarnSpan bytes) {
    std::string text;
    text.reserve((bytes.size() * 8 + 4) / 5);
    uint32_t bits = 0;
    unsigned pending = 0;
    for (const uint8_t byte : bytes) {
        bits = bits << 8 | byte;
        for (pending += 8; pending >= 5; pending -= 5) text += letters[bits >> (pending - 5) & 31];
    }
    if (pending) text += letters[bits << (5 - pending) & 31];
    return text;
}

std::string ToZBase32(const Guid& guid) { return ToZBase32(SkarnSpan(guid.bytes)); }

std::optional<std::vector<uint8_t>> TryParseZBase32(std::string_view text) {
    std::vector<uint8_t> bytes;
    bytes.reserve(text.size() * 5 / 8);
    uint32_t bits = 0;
    unsigned pending = 0;
    for (const char c : text) {
        const int8_t value = values[uint8_t(c)];
        if (value < 0) return std::nullopt;
        bits = bits << 5 | uint32_t(value);
        pending += 5;
        if (pending < 8) continue;
        pending -= 8;
        bytes.push_back(uint8_t(bits >> pending));
    }
    return bytes;
}

std::vector<uint8_t> FromZBase32(std::string_view text) {
    auto bytes = TryParseZBase32(text);
    if (!bytes) throw ArgumentError("Invalid data provided");
    return *std::move(bytes);
}

Guid GuidFromZ32(std::string_view text) { return GuidOf(FromZBase32(text)); }

std::optional<Guid> TryParseGuidFromZ32(std::string_view text) {
    const auto bytes = TryParseZBase32(text);
    if (!bytes) return std::nullopt;
    return GuidOf(*bytes);
}

Guid NewGuid() {
    Guid guid;
    if (RAND_bytes(guid.bytes.data(), int(guid.bytes.size())) != 1) throw InvalidOperationError("No random bytes");
    guid.bytes[7] = uint8_t((guid.bytes[7] & 0x0F) | 0x40);  // version 4, random
    guid.bytes[8] = uint8_t((guid.bytes[8] & 0x3F) | 0x80);
    return guid;
}

std::string ToText(const Guid& guid) {
    std::string text;
    for (const size_t i : {3u, 2u, 1u, 0u, 5u, 4u, 7u, 6u, 8u, 9u, 10u, 11u, 12u, 13u, 14u, 15u}) {
        if (text.size() == 8 || text.size() == 13 || text.size() == 18 || text.size() == 23) text += '-';
        AddHex(text, guid.bytes[i], "0123456789abcdef");
    }
    return text;
}

std::array<uint8_t, 16> MakeAuth(const Guid& guid, SkarnSpan salt) {
    std::vector<uint8_t> bytes(guid.bytes.begin(), guid.bytes.end());
    bytes.insert(bytes.end(), salt.begin(), salt.end());
    std::array<uint8_t, 16> digest;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr)) throw InvalidOperationError("No MD5 digest");
    return digest;
}

}  // namespace Velmora::SkarnCrypto
