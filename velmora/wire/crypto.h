#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "velmora/guid.h"
#include "velmora/wire/stream.h"

namespace Velmora {

/// Bytes and GUIDs as text. Secrets and dumps are hexadecimal; ids that people read are z-base-32, which is lower case
/// and 26 characters for a GUID.
namespace SkarnCrypto {

/// Upper case, two digits a byte.
std::string ToHex(SkarnSpan bytes);
/// Takes either case; an odd last digit is dropped. What is no digit raises ArgumentError.
std::vector<uint8_t> ParseHex(std::string_view text);

std::string ToZBase32(SkarnSpan bytes);
std::string ToZBase32(const Guid& guid);
/// Nothing when a character is outside the alphabet.
std::optional<std::vector<uint8_t>> TryParseZBase32(std::string_view text);
/// Raises ArgumentError when a character is outside the alphabet.
std::vector<uint8_t> FromZBase32(std::string_view text);
/// Raises ArgumentError also when the text holds no 16 bytes.
Guid GuidFromZ32(std::string_view text);
/// Nothing when a character is outside the alphabet; raises ArgumentError when the text holds no 16 bytes.
std::optional<Guid> TryParseGuidFromZ32(std::string_view text);

/// A fresh random GUID.
Guid NewGuid();
/// 00112233-4455-6677-8899-aabbccddeeff
std::string ToText(const Guid& guid);
/// The MD5 digest of the GUID and the salt.
std::array<uint8_t, 16> MakeAuth(const Guid& guid, SkarnSpan salt);

}  // namespace SkarnCrypto
}  // namespace Velmora
