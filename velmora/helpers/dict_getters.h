#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "velmora/date_time.h"
#include "velmora/fixed.h"
#include "velmora/guid.h"
#include "velmora/value.h"

/// Reads a loaded dictionary by type. A key that is missing or has no value gives the default or nothing; a value of
/// another type is converted, and raises OverflowError, FormatError or InvalidCastError where it cannot be.
namespace Velmora {
inline namespace QXDictStringObjectExtensions {

std::string GetStringOrDefault(const Dict& node, std::string_view key, std::string_view defaultValue = {});
float GetFloatOrDefault(const Dict& node, std::string_view key, float defaultValue = 0);
Fixed GetFixedOrDefault(const Dict& node, std::string_view key, Fixed defaultValue = {});
int32_t GetIntOrDefault(const Dict& node, std::string_view key, int32_t defaultValue = 0);
uint32_t GetUIntOrDefault(const Dict& node, std::string_view key, uint32_t defaultValue = 0);
uint16_t GetUShortOrDefault(const Dict& node, std::string_view key, uint16_t defaultValue = 0);
uint8_t GetByteOrDefault(const Dict& node, std::string_view key, uint8_t defaultValue = 0);
bool GetBoolOrDefault(const Dict& node, std::string_view key, bool defaultValue = false);
/// Unix milliseconds. A date outside the years 1 to 9999 raises OutOfRangeError.
DateTime GetDateTimeOrDefault(const Dict& node, std::string_view key);
/// From z-base-32; what is no text, or an empty one, gives the empty GUID.
Guid GetGuidOrDefault(const Dict& node, std::string_view key);

std::optional<std::string> GetStringOrNull(const Dict& node, std::string_view key);
std::optional<uint16_t> GetUShort(const Dict& node, std::string_view key);
std::optional<uint32_t> GetUInt(const Dict& node, std::string_view key);
std::optional<int64_t> GetLong(const Dict& node, std::string_view key);
std::optional<DateTime> GetDateTime(const Dict& node, std::string_view key);

/// The dictionary or list under the key; a value of another kind counts as missing.
const Dict& GetNodeOrDefault(const Dict& node, std::string_view key);
const Dict* GetNodeOrNull(const Dict& node, std::string_view key);
const List* GetNodeListOrNull(const Dict& node, std::string_view key);
/// The dictionary that a text holds as JSON; a text that is no JSON gives an empty one.
Dict GetJsonOrDefault(const Dict& node, std::string_view key);

/// The converted items of the list under the key; empty when there is no list.
std::vector<uint32_t> GetUIntList(const Dict& node, std::string_view key);
std::vector<uint8_t> GetByteList(const Dict& node, std::string_view key);
std::vector<float> GetFloatList(const Dict& node, std::string_view key);
std::vector<Fixed> GetFixedList(const Dict& node, std::string_view key);
std::vector<std::string> GetStringList(const Dict& node, std::string_view key);

}  // namespace QXDictStringObjectExtensions
}  // namespace Velmora
