#include "velmora/helpers/dict_getters.h"
#include <algorithm>
#include <charconv>
#include <cmath>
#include <concepts>
#include <utility>
#include "velmora/errors.h"
#include "velmora/parse_number.h"
#include "velmora/wire/crypto.h"
#include "velmora/wire/json.h"

namespace Velmora {
namespace {

[[noreturn]] void FailOverflow() { throw OverflowError("Value was too large or too small"); }
[[noreturn]] void FailCast() { throw InvalidCastError("A value is of another kind"); }

/// The text as a number of this type, with spaces around it and a sign.
template <class T>
T Parse(std::string_view text) {
    constexpr std::string_view spaces = " \t\r\n";
    // For text of spaces alone the search gives npos, which min cuts to the text's length; on the
    // next line npos + 1 is 0, so empty text stays empty.
    text.remove_prefix(std::min(text.find_first_not_of(spaces), text.size()));
    text = text.substr(0, text.find_last_not_of(spaces) + 1);
    // "+-5" keeps its plus, so that dropping it cannot turn the text into −5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T number{};
    const std::errc error = ReadNumber(text, number);
    if (error == std::errc::result_out_of_range) FailOverflow();
    if (error != std::errc()) throw FormatError("Text is not a number");
    return number;
}

bool ParseBool(std::string_view text) {
    // Only ASCII letters are lowered, and spaces are not trimmed as in Parse: "TRUE" is read, "
    // true" throws.
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    if (lower != "true" && lower != "false") throw FormatError("Text is neither true nor false");
    return lower == "true";
}

/// No value counts as zero here and below, which matters inside lists alone.
int64_t ToInteger(const Value& value) {
    if (const auto* number = value.As<int64_t>()) return *number;
    if (const auto* flag = value.As<bool>()) return *flag;
    if (const auto* text = value.As<std::string>()) return Parse<int64_t>(*text);
    if (const auto* number = value.As<double>()) {
        const double rounded = std::nearbyint(*number);  // halves go to the even neighbour
        // Written as a negation so that NaN, which fails both comparisons, ends here too. The
        // upper bound is excluded because 2^63 is one more than int64_t can hold.
        if (!(rounded >= -0x1p63 && rounded < 0x1p63)) FailOverflow();
        return int64_t(rounded);
    }
    if (!value.IsNull()) FailCast();
    return 0;
}

double ToDouble(const Value& value) {
    // Fractions must be caught before ToInteger, which would round 0.5 to 0 and parse text as
    // int64_t.
    if (const auto* number = value.As<double>()) return *number;
    if (const auto* text = value.As<std::string>()) return Parse<double>(*text);
    return double(ToInteger(value));
}

bool ToBool(const Value& value) {
    const auto* text = value.As<std::string>();
    return text ? ParseBool(*text) : ToDouble(value) != 0;
}

/// Lists and dictionaries have no text.
std::string ToText(const Value& value) {
    if (const auto* text = value.As<std::string>()) return *text;
    if (const auto* number = value.As<int64_t>()) return std::to_string(*number);
    if (const auto* flag = value.As<bool>()) return *flag ? "True" : "False";
    if (const auto* number = value.As<double>()) {
        // The shortest form that reads back as the same double takes at most 24 characters, and
        // to_chars adds no terminator.
        char text[32];
        return {text, std::to_chars(text, text + sizeof text, *number).ptr};
    }
    return {};
}

template <class T>
T Convert(const Value& value) {
    if constexpr (std::same_as<T, std::string>) {
        return ToText(value);
    } else if constexpr (std::same_as<T, bool>) {
        // bool has to be caught before the integral branch: it is an integral type too, and
        // std::in_range does not accept it.
        return ToBool(value);
    } else if constexpr (std::integral<T>) {
        const int64_t number = ToInteger(value);
        // 300 for a uint8_t or −1 for an unsigned type throws instead of wrapping.
        if (!std::in_range<T>(number)) FailOverflow();
        return T(number);
    } else {
        return T(ToDouble(value));
    }
}

template <class T>
std::optional<T> Get(const Dict& node, std::string_view key) {
    const Value* value = node.Find(key);
    if (!value || value->IsNull()) return std::nullopt;
    return Convert<T>(*value);
}

template <class T>
std::vector<T> GetList(const Dict& node, std::string_view key) {
    std::vector<T> items;
    // A missing key or another kind leaves the list empty, but one item that cannot be converted
    // makes the whole call throw.
    if (const List* list = GetNodeListOrNull(node, key))
        for (const Value& value : *list) items.push_back(Convert<T>(value));
    return items;
}

}  // namespace

// Inline, so callers in Velmora reach the getters without naming this namespace.
inline namespace QXDictStringObjectExtensions {

std::string GetStringOrDefault(const Dict& node, std::string_view key, std::string_view defaultValue) {
    auto text = Get<std::string>(node, key);
    return text ? *std::move(text) : std::string(defaultValue);
}
float GetFloatOrDefault(const Dict& node, std::string_view key, float defaultValue) { return Get<float>(node, key).value_or(defaultValue); }
Fixed GetFixedOrDefault(const Dict& node, std::string_view key, Fixed defaultValue) { return Get<Fixed>(node, key).value_or(defaultValue); }
int32_t GetIntOrDefault(const Dict& node, std::string_view key, int32_t defaultValue) {
    return Get<int32_t>(node, key).value_or(defaultValue);
}
uint32_t GetUIntOrDefault(const Dict& node, std::string_view key, uint32_t defaultValue) {
    return Get<uint32_t>(node, key).value_or(defaultValue);
}
uint16_t GetUShortOrDefault(const Dict& node, std::string_view key, uint16_t defaultValue) {
    return Get<uint16_t>(node, key).value_or(defaultValue);
}
uint8_t GetByteOrDefault(const Dict& node, std::string_view key, uint8_t defaultValue) {
    return Get<uint8_t>(node, key).value_or(defaultValue);
}
bool GetBoolOrDefault(const Dict& node, std::string_view key, bool defaultValue) { return Get<bool>(node, key).value_or(defaultValue); }
DateTime GetDateTimeOrDefault(const Dict& node, std::string_view key) { return GetDateTime(node, key).value_or(DateTime()); }
Guid GetGuidOrDefault(const Dict& node, std::string_view key) {
    const Value* value = node.Find(key);
    // Numbers are not turned into text here: anything but non-empty text gives the empty Guid.
    const auto* text = value ? value->As<std::string>() : nullptr;
    return text && !text->empty() ? SkarnCrypto::GuidFromZ32(*text) : Guid();
}

std::optional<std::string> GetStringOrNull(const Dict& node, std::string_view key) { return Get<std::string>(node, key); }
std::optional<uint16_t> GetUShort(const Dict& node, std::string_view key) { return Get<uint16_t>(node, key); }
std::optional<uint32_t> GetUInt(const Dict& node, std::string_view key) { return Get<uint32_t>(node, key); }
std::optional<int64_t> GetLong(const Dict& node, std::string_view key) { return Get<int64_t>(node, key); }
std::optional<DateTime> GetDateTime(const Dict& node, std::string_view key) {
    const auto ms = GetLong(node, key);
    return ms ? std::optional(DateTime::FromUnixMs(*ms)) : std::nullopt;
}

const Dict& GetNodeOrDefault(const Dict& node, std::string_view key) {
    // Static, so the reference outlives the call. A found dictionary is a reference into node and
    // lasts only as long as that entry does.
    static const Dict empty;
    const Dict* found = GetNodeOrNull(node, key);
    return found ? *found : empty;
}
const Dict* GetNodeOrNull(const Dict& node, std::string_view key) {
    const Value* value = node.Find(key);
    return value ? value->As<Dict>() : nullptr;
}
const List* GetNodeListOrNull(const Dict& node, std::string_view key) {
    const Value* value = node.Find(key);
    return value ? value->As<List>() : nullptr;
}
Dict GetJsonOrDefault(const Dict& node, std::string_view key) {
    // The dictionary is stored as JSON text. When the parser returns nothing the result is empty,
    // but JSON of another kind, such as a list, throws.
    const auto parsed = SkarnJson::ParseSafe(GetStringOrDefault(node, key));
    if (!parsed) return {};
    if (!parsed->As<Dict>()) FailCast();
    return *parsed->As<Dict>();
}

std::vector<uint32_t> GetUIntList(const Dict& node, std::string_view key) { return GetList<uint32_t>(node, key); }
std::vector<uint8_t> GetByteList(const Dict& node, std::string_view key) { return GetList<uint8_t>(node, key); }
std::vector<float> GetFloatList(const Dict& node, std::string_view key) { return GetList<float>(node, key); }
std::vector<Fixed> GetFixedList(const Dict& node, std::string_view key) {
    // A float keeps 24 bits: 16777217 becomes 16777216 in a list, while GetFixedOrDefault goes
    // from double straight to Fixed.
    const auto numbers = GetFloatList(node, key);  // items come through single precision, unlike single values
    return {numbers.begin(), numbers.end()};
}
std::vector<std::string> GetStringList(const Dict& node, std::string_view key) { return GetList<std::string>(node, key); }

}  // namespace QXDictStringObjectExtensions
}  // namespace Velmora
