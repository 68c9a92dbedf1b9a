#include <algorithm>
#include <charconv>
#include <cmath>
#include "velmora/wire/crypto.h"
#include "velmora/wire/json.h"

namespace Velmora {
namespace {

constexpr size_t longestNumber = 24;

/// The letter that stands for the character after a backslash, or 0 for a character that stands for itself.
constexpr auto escapes = [] {
    std::array<char, 256> escapes{};
    escapes['\b'] = 'b';
    escapes['\t'] = 't';
    escapes['\n'] = 'n';
    escapes['\f'] = 'f';
    escapes['\r'] = 'r';
    escapes['"'] = '"';
    escapes['\\'] = '\\';
    return escapes;
}();

/// Two quotes, and every character may need a backslash.
constexpr size_t QuotedSize(std::string_view text) { return 2 * text.size() + 2; }

char* WriteQuoted(char* at, std::string_view text) {
    *at++ = '"';
    for (const char c : text) {
        if (const char escape = escapes[uint8_t(c)]) {
            *at++ = '\\';
            *at++ = escape;
        } else {
            *at++ = c;
        }
    }
    *at++ = '"';
    return at;
}

char* WriteDigits(char* at, uint64_t value) { return std::to_chars(at, at + longestNumber, value).ptr; }

}  // namespace

char* SkarnJsonWriteStream::StartPiece(State plain, State next, size_t most) {
    if (_state != plain && _state != next) throw SkarnJson::UnexpectedTokenWriteException();
    if (_text.size() - _length <= most) _text.resize(std::max(_text.size() * 2, _length + most + 1));
    char* at = _text.data() + _length;
    if (_state == next) *at++ = ',';
    return at;
}

char* SkarnJsonWriteStream::StartValue(size_t most) { return StartPiece(State::Value, State::NextValue, most); }
char* SkarnJsonWriteStream::StartKey(size_t most) { return StartPiece(State::Key, State::NextKey, most + 1); }

void SkarnJsonWriteStream::FinishValue(const char* end) {
    _length = size_t(end - _text.data());
    _state = _open.empty() ? State::End : _open.back() == '}' ? State::NextKey : State::NextValue;
}

void SkarnJsonWriteStream::FinishKey(char* end) {
    *end++ = ':';
    _length = size_t(end - _text.data());
    _state = State::Value;
}

void SkarnJsonWriteStream::Begin(char opening, char closing, State inside) {
    char* at = StartValue(1);
    *at++ = opening;
    _open.push_back(closing);
    _length = size_t(at - _text.data());
    _state = inside;
}

void SkarnJsonWriteStream::End() {
    if (_open.empty()) throw SkarnJson::UnexpectedTokenWriteException();
    if (_length == _text.size()) _text.resize(_length * 2);
    _text[_length] = _open.back();
    _open.pop_back();
    FinishValue(_text.data() + _length + 1);
}

void SkarnJsonWriteStream::WriteKey(std::string_view key) { FinishKey(WriteQuoted(StartKey(QuotedSize(key)), key)); }

void SkarnJsonWriteStream::WriteIntegerKey(int64_t key) {
    char* at = StartKey(longestNumber + 2);
    *at++ = '"';
    at = std::to_chars(at, at + longestNumber, key).ptr;
    *at++ = '"';
    FinishKey(at);
}

void SkarnJsonWriteStream::WriteValue(std::string_view value) { FinishValue(WriteQuoted(StartValue(QuotedSize(value)), value)); }

void SkarnJsonWriteStream::WriteBool(bool value) {
    const std::string_view text = value ? "true" : "false";
    FinishValue(std::ranges::copy(text, StartValue(text.size())).out);
}

void SkarnJsonWriteStream::WriteInteger(int64_t value) {
    char* at = StartValue(longestNumber);
    FinishValue(std::to_chars(at, at + longestNumber, value).ptr);
}

void SkarnJsonWriteStream::WriteValue(Fixed value) {
    if (value.raw == 0) return WriteInteger(0);
    char* at = StartValue(longestNumber);
    uint64_t magnitude = uint64_t(value.raw);
    if (value.raw < 0) {
        *at++ = '-';
        magnitude = 0 - magnitude;
    }
    at = WriteDigits(at, magnitude / 100);
    *at++ = '.';
    *at++ = char('0' + magnitude / 10 % 10);
    *at++ = char('0' + magnitude % 10);
    FinishValue(at);
}

void SkarnJsonWriteStream::WriteDouble(double value) {
    constexpr uint64_t unit = 1'000'000;
    char* at = StartValue(longestNumber + 4);
    if (value < 0) *at++ = '-';
    // Digits beyond the sixth place are cut, not rounded. A number too large to be counted in millionths is written whole,
    // and one that no reader could take, or that is none, as the nearest that it can.
    constexpr double most = 0x1.fffffffffffffp62;
    const double magnitude = std::isnan(value) ? 0 : std::min(std::abs(value), most);
    const bool whole = magnitude * unit >= 0x1p63;
    const auto millionths = uint64_t(whole ? 0 : magnitude * unit);
    at = WriteDigits(at, whole ? uint64_t(magnitude) : millionths / unit);
    *at++ = '.';
    uint64_t fraction = millionths % unit;
    do {
        *at++ = char('0' + fraction / (unit / 10));
        fraction = fraction % (unit / 10) * 10;
    } while (fraction);
    FinishValue(at);
}

void SkarnJsonWriteStream::WriteValue(const Guid& value) { WriteValue(SkarnCrypto::ToZBase32(value)); }

void SkarnJsonWriteStream::Reset() {
    _length = 0;
    _open.clear();
    _state = State::Value;
}

}  // namespace Velmora
